import { DEPTH_LABEL, TIME_RANGE_LABEL } from '@/components/custom-brief/brief-config';
import {
  CustomBriefGenerateStatus as Status,
  CustomBriefScope as Scope,
  type CustomBriefRecord,
} from '@/services/api/types/custom-brief';
import { formatChineseDate, twoDigits } from '@/ui/format/time';

type Day = '今天' | '昨天' | '更早';

/** "9:05", from a timestamp in seconds. */
function formatClock(unixSeconds: number): string {
  const date = new Date(unixSeconds * 1000);
  return `${date.getHours()}:${twoDigits(date.getMinutes())}`;
}

/** "3月7日 9:05" */
export const formatDateTime = (unixSeconds: number): string =>
  `${formatChineseDate(unixSeconds)} ${formatClock(unixSeconds)}`;

export function historyBucket(unixSeconds: number, now = new Date()): Day {
  const day = new Date(unixSeconds * 1000).toDateString();
  const date = new Date(now);
  if (day === date.toDateString()) return '今天';
  // Not 24 hours earlier: a day on which the clocks change is longer or shorter.
  date.setDate(date.getDate() - 1);
  return day === date.toDateString() ? '昨天' : '更早';
}

const join = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(' · ');

/** "昨天 8:30 · 共 42 篇" */
export function historyMeta({ create_time, total_count = 0 }: CustomBriefRecord): string {
  const times: Record<Day, () => string> = {
    今天: () => formatClock(create_time),
    昨天: () => `昨天 ${formatClock(create_time)}`,
    更早: () => formatDateTime(create_time),
  };
  const time = create_time ? times[historyBucket(create_time)]() : '';
  return join(time, `共 ${total_count} 篇`);
}

const choicesOf = ({ config }: CustomBriefRecord) =>
  join(TIME_RANGE_LABEL[config?.time_range], DEPTH_LABEL[config?.depth]);

/** "指定频道 · AI 晨读、商业切片 · 3 天 · 仅标题" */
export const historyScopeLine = (brief: CustomBriefRecord): string =>
  join(brief.scope_summary, choicesOf(brief));

/** "指定频道 · AI 晨读等 2 个频道 · 3 天 · 仅标题", or undefined if there is nothing to shorten. */
export function historyScopeLineCompact(brief: CustomBriefRecord): string | undefined {
  const { scope_summary = '', config } = brief;
  const kind = { [Scope.ByGroup]: '分组', [Scope.ByChannel]: '频道' }[config?.scope as number];
  const [, head, list = ''] = /^(.*?) · (.*)$/s.exec(scope_summary) ?? [];
  const names = list.split('、').flatMap((name) => name.trim() || []);
  if (!kind || names.length < 2) return undefined;
  return join(head, `${names[0]}等 ${names.length} 个${kind}`, choicesOf(brief));
}

export type HistoryRow =
  { key: string; kind: 'day'; day: Day } | { key: string; kind: 'brief'; brief: CustomBriefRecord };

/** The finished briefs, with a label (今天, 昨天 or 更早) wherever that label changes. */
export function historyRows(briefs: CustomBriefRecord[], now?: Date): HistoryRow[] {
  const rows: HistoryRow[] = [];
  let lastDay: Day | undefined;
  for (const brief of briefs) {
    if (brief.generate_status !== Status.Completed) continue;
    const { brief_id: key, create_time } = brief;
    const day = historyBucket(create_time, now);
    // The key contains the brief's id: if the server's list isn't sorted, a label occurs twice.
    if (day !== lastDay) rows.push({ key: `${day} ${key}`, kind: 'day', day });
    rows.push({ key, kind: 'brief', brief });
    lastDay = day;
  }
  return rows;
}
