import { chaptersOf } from './article-text';
import { paragraphsOf } from './document';
import type { Article, Channel } from './records';
import { stripHighlights } from './text';

interface Condition {
  /** Old filters contain numbers: 1 for title and include, 2 for content and exclude. */
  field: string | number;
  operator: string | number;
  value: string;
}

const bodyOf = (article: Article) =>
  stripHighlights(
    paragraphsOf(chaptersOf(article))
      .map(({ summary }) => summary)
      .join(''),
  );

const isMet = (article: Article, { field, operator, value }: Condition) => {
  const isTitle = field === 'title' || field === 1;
  const text = isTitle ? article.title + article.translatedTitle : bodyOf(article);
  const isWanted = operator === 'include' || operator === 1;
  return text.toLowerCase().includes(value.trim().toLowerCase()) === isWanted;
};

function conditionsOf(stored = ''): Condition[][] {
  try {
    const groups = JSON.parse(stored) as { conditions?: Condition[] }[];
    return groups
      .map(({ conditions = [] }) =>
        conditions.filter(({ value }) => typeof value === 'string' && value.trim()),
      )
      .filter((conditions) => conditions.length > 0);
  } catch {
    return [];
  }
}

/**
 * Returns a function that checks an article against the channel's keyword filter: all conditions of
 * at least one group must be met. Without a filter, every article passes.
 */
export function filterOf({ condition_groups }: Channel): (article: Article) => boolean {
  const groups = conditionsOf(condition_groups);
  return (article) =>
    groups.length === 0 ||
    groups.some((conditions) => conditions.every((condition) => isMet(article, condition)));
}
