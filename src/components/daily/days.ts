/** Number of days in the home tab's briefing section. Must be a multiple of 7. */
export const DAYS = 14;

/** Key of a day in records: local year, month (0 to 11) and day. */
export const getDateKey = (date: Date) =>
  `${date.getFullYear()}-${date.getMonth()}-${date.getDate()}`;

export const isSameDay = (a: Date, b: Date) => getDateKey(a) === getDateKey(b);

/** The last `DAYS` days up to `lastDay`, oldest first, all with the time of day of `lastDay`. */
export function daysUntil(lastDay: Date): Date[] {
  return Array.from({ length: DAYS }, (_, index) => {
    const day = new Date(lastDay);
    day.setDate(day.getDate() - (DAYS - 1 - index));
    return day;
  });
}

/** The first and the last second of a local day, as Unix timestamps. */
export function dayBounds(date: Date) {
  const start = new Date(date).setHours(0, 0, 0, 0);
  const end = new Date(date).setHours(23, 59, 59, 999);
  return { start: Math.floor(start / 1000), end: Math.floor(end / 1000) };
}

/** The time range of the briefings in the home tab, as timestamps in seconds. */
export function sectionBounds(lastDay: Date) {
  const [first = lastDay] = daysUntil(lastDay);
  return { lower: dayBounds(first).start, upper: dayBounds(lastDay).end };
}
