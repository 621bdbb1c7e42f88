const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

const AGO_UNITS = [
  { seconds: 365 * DAY, atLeast: 2, name: '年前' },
  { seconds: 30 * DAY, atLeast: 2, name: '个月前' },
  { seconds: DAY, atLeast: 1, name: '天前' },
  { seconds: HOUR, atLeast: 1, name: '小时前' },
  { seconds: MINUTE, atLeast: 1, name: '分钟前' },
];

/** "05" for 5. */
export const twoDigits = (part: number) => String(part).padStart(2, '0');
const formatMonthAndDay = (date: Date) => `${date.getMonth() + 1}月${date.getDate()}日`;

/** Time since a Unix timestamp in seconds, as "3 天前". A missing timestamp, or 0, counts as now. */
export function formatTimeAgo(unixSeconds?: number): string {
  const elapsed = unixSeconds ? Math.floor(Date.now() / 1000 - unixSeconds) : 0;
  for (const unit of AGO_UNITS) {
    const count = Math.floor(elapsed / unit.seconds);
    if (count >= unit.atLeast) return `${count} ${unit.name}`;
  }
  return '刚刚';
}

/** Like `formatTimeAgo`, but never in months or years, and empty without a timestamp. */
export function formatElapsed(unixSeconds?: number | null): string {
  if (!unixSeconds) return '';
  const elapsed = Math.floor(Date.now() / 1000) - unixSeconds;
  const unit = AGO_UNITS.slice(2).find((candidate) => elapsed >= candidate.seconds);
  return unit ? `${Math.floor(elapsed / unit.seconds)} ${unit.name}` : '刚刚';
}

/**
 * Formats a time as "3天前" within a week, and as a date after that. Takes milliseconds, unlike the
 * other functions here.
 */
export function formatRelativeTime(unixMilliseconds: number): string {
  const elapsed = Math.floor((Date.now() - unixMilliseconds) / 1000);
  if (elapsed < MINUTE) return '刚刚';
  if (elapsed < HOUR) return `${Math.floor(elapsed / MINUTE)}分钟前`;
  if (elapsed < DAY) return `${Math.floor(elapsed / HOUR)}小时前`;
  if (elapsed < 7 * DAY) return `${Math.floor(elapsed / DAY)}天前`;
  const date = new Date(unixMilliseconds);
  const thisYear = date.getFullYear() === new Date().getFullYear();
  return thisYear ? formatMonthAndDay(date) : `${date.getFullYear()}年${formatMonthAndDay(date)}`;
}

/** Formats a local date as "2024-03-05", as it is stored. */
export const toDateKey = (date: Date) =>
  `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;

/** Formats a Unix timestamp in seconds as "2024/03/05". */
export function formatTimeByTimestampToYearMonthDay(unixSeconds: number): string {
  const date = new Date(unixSeconds * 1000);
  return `${date.getFullYear()}/${twoDigits(date.getMonth() + 1)}/${twoDigits(date.getDate())}`;
}

/** Formats a date, or a Unix timestamp in seconds, as "3月5日". */
export function formatChineseDate(date: Date | number): string {
  return formatMonthAndDay(date instanceof Date ? date : new Date(date * 1000));
}

/**
 * Formats a Unix timestamp in seconds as "2024-03-05 08:30", always in Shanghai time. Returns an
 * empty text for an invalid timestamp.
 */
export function formatDateToYearMonthDay(unixSeconds: number | string): string {
  const date = new Date(Number.parseInt(String(unixSeconds), 10) * 1000);
  if (Number.isNaN(date.getTime())) return '';
  const parts = new Intl.DateTimeFormat('en-US', {
    timeZone: 'Asia/Shanghai',
    year: 'numeric',
    month: '2-digit',
    day: '2-digit',
    hour: '2-digit',
    minute: '2-digit',
    hourCycle: 'h23',
  }).formatToParts(date);
  const part = (type: string) => parts.find((each) => each.type === type)?.value ?? '';
  return `${part('year')}-${part('month')}-${part('day')} ${part('hour')}:${part('minute')}`;
}
