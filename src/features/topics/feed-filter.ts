import type { TopicFeedOptions } from '@/services/query/topics';

export type FeedOrder = 1 | 2;

export interface TopicFeedFilter {
  /** Empty for all types. */
  contentTypes: readonly number[];
  sourceChannel: 'all' | 'subscribed';
  /** A value of `LENGTH_TYPE_OPTIONS`; undefined for any length. */
  lengthType?: number;
}

export const NO_FILTER: TopicFeedFilter = { contentTypes: [], sourceChannel: 'all' };

export const SORT_OPTIONS: { label: string; value: FeedOrder }[] = [
  { label: '最新', value: 1 },
  { label: '最早', value: 2 },
];

export const CONTENT_TYPE_OPTIONS = [
  { label: '不限', value: undefined },
  { label: '公众号', value: 2 },
  { label: '播客', value: 3 },
  { label: 'PDF', value: 4 },
];

export const SOURCE_CHANNEL_OPTIONS = [
  { label: '不限', value: 'all' },
  { label: '我订阅的', value: 'subscribed' },
] as const;

export const LENGTH_TYPE_OPTIONS = [
  { label: '不限', value: undefined },
  { label: '小于500字', value: 1 },
  { label: '500 - 1500字', value: 2 },
  { label: '1500 - 5000字', value: 3 },
  { label: '大于5000字', value: 4 },
];

export const countFilters = ({ contentTypes, sourceChannel, lengthType }: TopicFeedFilter) =>
  contentTypes.length + Number(sourceChannel !== 'all') + Number(lengthType !== undefined);

/** Adds or removes a type. Without a type, clears the selection, which means all types. */
export function toggleContentType(types: readonly number[], type?: number): readonly number[] {
  if (type === undefined) return [];
  return types.includes(type) ? types.filter((other) => other !== type) : [...types, type];
}

/** The options of the feed request. Undefined means unrestricted. */
export const feedOptions = (
  { contentTypes, sourceChannel, lengthType }: TopicFeedFilter,
  sortType: FeedOrder,
): TopicFeedOptions => ({
  feedType: sourceChannel === 'subscribed' ? 2 : 1,
  contentType: contentTypes.length > 0 ? [...contentTypes] : undefined,
  lengthType: lengthType === undefined ? undefined : [lengthType],
  sortType,
});
