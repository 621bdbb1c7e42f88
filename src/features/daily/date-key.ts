const pad = (part: number) => String(part).padStart(2, '0');

/** The local date as it is stored: "2026-03-07". */
export const toDateKey = (date: Date) =>
  `${date.getFullYear()}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}`;
