/** How many days the home section shows, in whole weeks. */
export const DAYS = 14;

/** Names a day in the maps of the home section: its local year, month from 0 and day. */
export const getDateKey = (date: Date) =>
  `${date.getFullYear()}-${date.getMonth()}-${date.getDate()}`;

export const isSameDay = (a: Date, b: Date) => getDateKey(a) === getDateKey(b);

/** The days that end with the given one, the oldest first, all at its time of day. */
export function daysUntil(anchor: Date): Date[] {
  return Array.from({ length: DAYS }, (_, index) => {
    const day = new Date(anchor);
    day.setDate(day.getDate() - (DAYS - 1 - index));
    return day;
  });
}

/** The first and the last second of a day. */
export function dayBounds(date: Date) {
  const start = new Date(date).setHours(0, 0, 0, 0);
  const end = new Date(date).setHours(23, 59, 59, 999);
  return { start: Math.floor(start / 1000), end: Math.floor(end / 1000) };
}

/** The time window of the home section's list, which other screens read and change in the cache. */
export function sectionBounds(anchor: Date) {
  const [first = anchor] = daysUntil(anchor);
  return { lower: dayBounds(first).start, upper: dayBounds(anchor).end };
}
