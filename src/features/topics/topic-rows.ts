import { gatheredText } from '@/components/topics/topic-record';
import type { TopicRecord } from '@/services/api/types/topics';
import { formatRelativeTime } from '@/ui/format/time';

/** One of the reader's topics, as their list shows it. */
export interface TopicRow {
  id: string;
  title: string;
  description: string;
  /** Milliseconds; 0 when it isn't known. */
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

export const factsOf = ({ timestamp, articleCount }: TopicRow) =>
  [timestamp && formatRelativeTime(timestamp), gatheredText(articleCount)]
    .filter(Boolean)
    .join(' · ');

const pad = (part: number) => String(part).padStart(2, '0');

/** The day of a time, by the calendar: a day may have 23 hours, or 25. */
export function getDateGroupLabel(timestamp: number): string {
  const date = new Date(timestamp);
  const dayBack = (days: number) => {
    const day = new Date();
    day.setDate(day.getDate() - days);
    return day.toDateString();
  };
  if (date.toDateString() === dayBack(0)) return '今天';
  if (date.toDateString() === dayBack(1)) return '昨天';
  return `${date.getFullYear()}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}`;
}

/** Above the first topic of each day stands a label. The order stays the server's. */
export function withDayStarts(rows: TopicRow[]): { row: TopicRow; startsDay: boolean }[] {
  const days = rows.map(({ timestamp }) => timestamp && new Date(timestamp).setHours(0, 0, 0, 0));
  return rows.map((row, index) => {
    const day = days[index];
    return { row, startsDay: !!day && day !== days[index - 1] };
  });
}
