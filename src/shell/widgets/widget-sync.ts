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

/** The last payload of each kind that this process wrote. The first one is always written. */
const lastPayloads: Partial<WidgetPayloads> = {};

/** Writes a payload, unless `identify` returns the same for it as for the last one. */
function write<Kind extends keyof WidgetPayloads>(
  kind: Kind,
  payload: WidgetPayloads[Kind],
  identify: (payload: WidgetPayloads[Kind]) => unknown,
): void {
  const last = lastPayloads[kind];
  if (last && JSON.stringify(identify(last)) === JSON.stringify(identify(payload))) return;
  lastPayloads[kind] = payload;
  void syncWidgetData(kind, JSON.stringify(payload)).then(reloadWidgets);
}

/** Writes when the topics or their order have changed, but not for new names or counts. */
export function syncTopicWidget(topics: TopicRecord[]): void {
  write('widget_topic', buildTopicPayload(topics), ({ items }) =>
    items.map(({ topic_id }) => topic_id),
  );
}

export function syncDailySmallWidget(briefings: (TidewickDaily | DailyItemData)[]): void {
  write('widget_daily_small', buildDailySmallPayload(briefings), ({ days }) => days);
}

/** Writes only today's briefing, and again once it has been generated. */
export function syncDailyLargeWidget(daily: TidewickDaily): void {
  if (!isToday(daily.upper_time)) return;
  write('widget_daily_large', buildDailyLargePayload(daily), (payload) => [
    payload.daily_id,
    payload.is_not_generated,
  ]);
}

/**
 * Call it when an account leaves the device: the home screen must not keep showing its briefings.
 */
export function clearDailyWidgets(): void {
  syncDailySmallWidget([]);
  syncDailyLargeWidget({ daily_id: '', upper_time: Date.now() / 1000 });
}
