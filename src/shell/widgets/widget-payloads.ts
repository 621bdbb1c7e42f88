import { type TidewickDaily, TidewickDailyGenerateStatus } from '@/services/api/types/daily';
import type { TopicRecord } from '@/services/api/types/topics';
import { type DailyItemData, withStatus } from '@/services/query/daily';
import { formatTimeByTimestampToYearMonthDay } from '@/ui/format/time';

const MAX_TOPICS = 8;
const MAX_BLOCKS = 4;
const DAY_COUNT = 7;
const HOT_ARTICLE_COUNT = 100;

/** The data that the native widgets read. Its field names are fixed by the native code. */
export interface WidgetPayloads {
  widget_topic: ReturnType<typeof buildTopicPayload>;
  widget_daily_small: ReturnType<typeof buildDailySmallPayload>;
  widget_daily_large: ReturnType<typeof buildDailyLargePayload>;
}

export function buildTopicPayload(topics: TopicRecord[]) {
  return {
    items: topics.slice(0, MAX_TOPICS).map(({ topic_id, name = '', single_doc_cnt = 0 }) => ({
      topic_id,
      name,
      single_doc_cnt,
      is_hot: single_doc_cnt >= HOT_ARTICLE_COUNT,
    })),
    updatedAt: Date.now(),
  };
}

/** The last seven days, oldest first, each with its briefing if there is one. */
export function buildDailySmallPayload(briefings: (TidewickDaily | DailyItemData)[]) {
  const records = briefings.map(toRecord);
  const recordOfDay = new Map(records.map((record) => [localDate(record.upper_time), record]));
  const days = Array.from({ length: DAY_COUNT }, (_, index) => {
    // Counted from noon, so that a change to or from summer time doesn't repeat or skip a day.
    const date = localDate(
      new Date().setHours(12, 0, 0, 0) / 1000 - (DAY_COUNT - 1 - index) * 86_400,
    );
    const record = recordOfDay.get(date);
    return {
      date,
      daily_id: record?.daily_id ?? '',
      has_read: record?.has_read ?? false,
      generate_status: record?.generate_status ?? TidewickDailyGenerateStatus.NotCompleted,
    };
  });
  return {
    days,
    channel_count: records[0]?.user_sub_channel_cnt ?? 0,
    article_count: records[0]?.sub_channel_update_cnt ?? 0,
    read_count: days.filter(({ has_read }) => has_read).length,
    updatedAt: Date.now(),
  };
}

export function buildDailyLargePayload({ daily_id, upper_time, blocks }: TidewickDaily) {
  return {
    daily_id,
    date: formatTimeByTimestampToYearMonthDay(upper_time).slice('yyyy/'.length),
    blocks: (blocks ?? []).slice(0, MAX_BLOCKS).map(({ theme = '', contents }) => {
      const entry = contents?.[0]?.entry_list?.[0];
      return {
        theme,
        content: entry?.content ?? '',
        avatar_url: entry?.surface_url?.[0] ?? '',
        entry_id: entry?.entry_id ?? '',
      };
    }),
    is_not_generated: !blocks?.length,
    updatedAt: Date.now(),
  };
}

export function isToday(unixSeconds: number): boolean {
  return localDate(unixSeconds) === localDate(Date.now() / 1000);
}

function localDate(unixSeconds: number): string {
  return formatTimeByTimestampToYearMonthDay(unixSeconds).replaceAll('/', '-');
}

/** The fields that the widget needs, from either type of briefing record. */
function toRecord(briefing: TidewickDaily | DailyItemData): TidewickDaily {
  if ('upper_time' in briefing) return withStatus(briefing);
  return {
    daily_id: briefing.id,
    upper_time: Math.floor(briefing.date.getTime() / 1000),
    has_read: briefing.hasRead,
    generate_status: briefing.generateStatus,
    user_sub_channel_cnt: briefing.channelCount,
    sub_channel_update_cnt: briefing.articleCount,
  };
}
