/** Like the app's other counts, but a tie such as 9.95 falls the way its binary fraction lies. */
export function formatSubscribeCount(count: number): string {
  if (!(count >= 10_000)) return String(count);
  if (count >= 100_000) return `${Math.floor(count / 10_000)}万`;
  return `${(count / 10_000).toFixed(1)}万`;
}
