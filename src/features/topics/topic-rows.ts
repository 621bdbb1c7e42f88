import { getArticleCountText } from '@/components/topics/topic-record';
import type { TopicRecord } from '@/services/api/types/topics';
import { formatRelativeTime, toDateKey } from '@/ui/format/time';

/** A row of the list "我的专题". */
export interface TopicRow {
  id: string;
  title: string;
  description: string;
  /** In milliseconds; 0 if unknown. */
  timestamp: number;
  articleCount: number;
  coverUrl?: string;
}

export function mapTopicToListItem(topic: TopicRecord): TopicRow {
  const { topic_id, name = '', hook = '', last_summary_time, single_doc_cnt, surface_url } = topic;
  const timestamp = (last_summary_time ?? 0) * 1000;
  return {
    id: topic_id,
    title: name,
    description: hook,
    timestamp,
    articleCount: single_doc_cnt ?? 0,
    coverUrl: surface_url || undefined,
  };
}

export const formatTopicDetails = ({ timestamp, articleCount }: TopicRow) =>
  [timestamp && formatRelativeTime(timestamp), getArticleCountText(articleCount)]
    .filter(Boolean)
    .join(' · ');

/** Compares calendar days, not hours: with daylight saving time, a day can have 23 or 25 hours. */
export function getDateGroupLabel(timestamp: number): string {
  const date = new Date(timestamp);
  const daysAgo = (days: number) => {
    const day = new Date();
    day.setDate(day.getDate() - days);
    return day.toDateString();
  };
  if (date.toDateString() === daysAgo(0)) return '今天';
  if (date.toDateString() === daysAgo(1)) return '昨天';
  return toDateKey(date);
}

/**
 * Marks topics that get a date label, because they are from another day than the one before them.
 */
export function withDayStarts(rows: TopicRow[]): { row: TopicRow; startsDay: boolean }[] {
  const days = rows.map(({ timestamp }) => timestamp && new Date(timestamp).setHours(0, 0, 0, 0));
  return rows.map((row, index) => {
    const day = days[index];
    return { row, startsDay: !!day && day !== days[index - 1] };
  });
}
