import type { TidewickDaily } from '@/services/api/types/daily';
import type { TopicRecord } from '@/services/api/types/topics';
import type { DailyItemData } from '@/services/query/daily';

import { reloadWidgets, syncWidgetData } from './widget-bridge';
import {
  buildDailyLargePayload,
  buildDailySmallPayload,
  buildTopicPayload,
  isToday,
  type WidgetPayloads,
} from './widget-payloads';

/** What this process wrote last; the first payload of a kind is always written. */
const written: Partial<WidgetPayloads> = {};

/** Writes a payload unless it tells the same as the last one of its kind. */
function write<Kind extends keyof WidgetPayloads>(
  kind: Kind,
  payload: WidgetPayloads[Kind],
  identify: (payload: WidgetPayloads[Kind]) => unknown,
): void {
  const last = written[kind];
  if (last && JSON.stringify(identify(last)) === JSON.stringify(identify(payload))) return;
  written[kind] = payload;
  void syncWidgetData(kind, JSON.stringify(payload)).then(reloadWidgets);
}

/** Other topics, or another order of them, count as a change; new names and counts don't. */
export function syncTopicWidget(topics: TopicRecord[]): void {
  write('widget_topic', buildTopicPayload(topics), ({ items }) =>
    items.map(({ topic_id }) => topic_id),
  );
}

export function syncDailySmallWidget(briefings: (TidewickDaily | DailyItemData)[]): void {
  write('widget_daily_small', buildDailySmallPayload(briefings), ({ days }) => days);
}

/** Takes today's briefing only, and writes it again once it has been generated. */
export function syncDailyLargeWidget(daily: TidewickDaily): void {
  if (!isToday(daily.upper_time)) return;
  write('widget_daily_large', buildDailyLargePayload(daily), (payload) => [
    payload.daily_id,
    payload.is_not_generated,
  ]);
}

/** For when an account leaves the device: the home screen must not go on showing its briefings. */
export function clearDailyWidgets(): void {
  syncDailySmallWidget([]);
  syncDailyLargeWidget({ daily_id: '', upper_time: Date.now() / 1000 });
}
