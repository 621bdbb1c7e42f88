/** Like `formatNumber`, but rounds some ties down: 99,500 becomes "9.9万", not "10.0万". */
export function formatSubscribeCount(count: number): string {
  if (!(count >= 10_000)) return String(count);
  if (count >= 100_000) return `${Math.floor(count / 10_000)}万`;
  return `${(count / 10_000).toFixed(1)}万`;
}
