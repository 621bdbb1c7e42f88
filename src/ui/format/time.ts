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

const pad = (part: number) => String(part).padStart(2, '0');
const monthAndDay = (date: Date) => `${date.getMonth() + 1}月${date.getDate()}日`;

/** Elapsed time since a time stamp in seconds: "3 天前". No time stamp, or 0, counts as now. */
export function formatTimeAgo(seconds?: number): string {
  const elapsed = seconds ? Math.floor(Date.now() / 1000 - seconds) : 0;
  for (const unit of AGO_UNITS) {
    const count = Math.floor(elapsed / unit.seconds);
    if (count >= unit.atLeast) return `${count} ${unit.name}`;
  }
  return '刚刚';
}

/** Like `formatTimeAgo`, but in days however long ago it was; nothing without a time. */
export function formatElapsed(seconds?: number | null): string {
  if (!seconds) return '';
  const elapsed = Math.floor(Date.now() / 1000) - seconds;
  const unit = AGO_UNITS.slice(2).find((one) => elapsed >= one.seconds);
  return unit ? `${Math.floor(elapsed / unit.seconds)} ${unit.name}` : '刚刚';
}

/** Like "3天前" within a week, then the date. Takes milliseconds, unlike its neighbours. */
export function formatRelativeTime(milliseconds: number): string {
  const elapsed = Math.floor((Date.now() - milliseconds) / 1000);
  if (elapsed < MINUTE) return '刚刚';
  if (elapsed < HOUR) return `${Math.floor(elapsed / MINUTE)}分钟前`;
  if (elapsed < DAY) return `${Math.floor(elapsed / HOUR)}小时前`;
  if (elapsed < 7 * DAY) return `${Math.floor(elapsed / DAY)}天前`;
  const date = new Date(milliseconds);
  const thisYear = date.getFullYear() === new Date().getFullYear();
  return thisYear ? monthAndDay(date) : `${date.getFullYear()}年${monthAndDay(date)}`;
}

/** "2024/03/05" from a time stamp in seconds. */
export function formatTimeByTimestampToYearMonthDay(seconds: number): string {
  const date = new Date(seconds * 1000);
  return `${date.getFullYear()}/${pad(date.getMonth() + 1)}/${pad(date.getDate())}`;
}

/** "3月5日" from a date or a time stamp in seconds. */
export function formatChineseDate(date: Date | number): string {
  return monthAndDay(date instanceof Date ? date : new Date(date * 1000));
}

/** "2024-03-05 08:30" in Shanghai, wherever the device is. Empty when there is no time to read. */
export function formatDateToYearMonthDay(seconds: number | string): string {
  const date = new Date(Number.parseInt(String(seconds), 10) * 1000);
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
