import { highlightsOf } from '../world/article-text';
import type { Article } from '../world/records';

export function inspirationOf(article: Article) {
  const { quote, thought } = highlightsOf(article);
  return { enlightenment: `**${quote}**`, connection_point: thought };
}
