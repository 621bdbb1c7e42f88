/** Formats a count: from 10000 on in units of 万, with one decimal below 10万. */
export function formatNumber(count: number): string {
  if (!(count >= 10_000)) return String(count);
  if (count >= 100_000) return `${Math.floor(count / 10_000)}万`;
  return `${(Math.round(count / 1000) / 10).toFixed(1)}万`;
}
