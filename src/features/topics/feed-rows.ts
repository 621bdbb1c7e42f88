import type { FeedEntry } from '@/services/api/types/feed';

const TOOLBAR = { __type: 'toolbar' } as const;

/** The toolbar is the first row of the list, above the articles. */
export type FeedRow = FeedEntry | typeof TOOLBAR;

export const isToolbarItem = (row: FeedRow): row is typeof TOOLBAR => '__type' in row;

export const withToolbar = (entries: FeedEntry[]): FeedRow[] => [TOOLBAR, ...entries];

export const rowKey = (row: FeedRow, index: number) =>
  isToolbarItem(row) ? '__toolbar__' : `${row.entry_id}_${index}`;

export const rowKind = (row: FeedRow) => (isToolbarItem(row) ? 'toolbar' : 'article');
