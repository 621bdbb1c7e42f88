/** Formats a Unix time in seconds as "5 分钟前 更新"; empty without a time. */
export function formatUpdateTime(unixSeconds?: number): string {
  if (!unixSeconds) return '';
  const minutes = Math.floor((Date.now() / 1000 - unixSeconds) / 60);
  const hours = Math.floor(minutes / 60);
  if (hours < 1) return `${Math.max(0, minutes)} 分钟前 更新`;
  return hours < 24 ? `${hours} 小时前 更新` : `${Math.floor(hours / 24)} 天前 更新`;
}
