import { highlightsOf } from '../world/article-text';
import type { Article } from '../world/records';

/** What an article may mean to a reader. */
export function inspirationOf(article: Article) {
  const { quote, thought } = highlightsOf(article);
  return { enlightenment: `**${quote}**`, connection_point: thought };
}
