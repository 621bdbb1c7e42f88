import { formatTimeByTimestampToYearMonthDay, twoDigits } from '@/ui/format/time';

/** The server sends some times in milliseconds. Any value above this is treated as such. */
const LATEST_SECONDS = 1_000_000_000_000;

/** "2024/03/05", or empty without a time. */
export function formatDay(time?: number): string {
  if (!time) return '';
  return formatTimeByTimestampToYearMonthDay(time > LATEST_SECONDS ? time / 1000 : time);
}

/** "今天 09:05" for today, otherwise the date. */
export function formatReadTime(unixSeconds = 0): string {
  const date = new Date(unixSeconds * 1000);
  if (date.toDateString() !== new Date().toDateString()) return formatDay(unixSeconds);
  return `今天 ${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
}
