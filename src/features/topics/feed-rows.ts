import type { FeedEntry } from '@/services/api/types/feed';

const TOOLBAR = { __type: 'toolbar' } as const;

/** The articles of a feed below its toolbar. */
export type FeedRow = FeedEntry | typeof TOOLBAR;

export const isToolbarItem = (row: FeedRow): row is typeof TOOLBAR => '__type' in row;

export const withToolbar = (entries: FeedEntry[]): FeedRow[] => [TOOLBAR, ...entries];

/** An article that came in while the feed was being paged stands in it twice. */
export const rowKey = (row: FeedRow, index: number) =>
  isToolbarItem(row) ? '__toolbar__' : `${row.entry_id}_${index}`;

export const rowKind = (row: FeedRow) => (isToolbarItem(row) ? 'toolbar' : 'article');
