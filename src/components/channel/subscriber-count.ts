/** Subscriber count for search results and rankings. From 10,000 on in units of 万: "1.2万". */
export function formatSubscribeCount(count = 0): string {
  if (!(count >= 10_000)) return String(count || 0);
  return `${(Math.round(count / 1000) / 10).toFixed(1)}万`;
}

export const subscriberLine = (channel: { subscribe_user_count?: number }) =>
  `${formatSubscribeCount(channel.subscribe_user_count)} 人已订阅`;
