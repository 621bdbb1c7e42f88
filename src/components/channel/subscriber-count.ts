/** A channel's subscribers as its rows in searches and rankings tell them: units of 万 from 10000 on. */
export function formatSubscribeCount(count = 0): string {
  if (!(count >= 10_000)) return String(count || 0);
  return `${(Math.round(count / 1000) / 10).toFixed(1)}万`;
}

export const subscriberLine = (channel: { subscribe_user_count?: number }) =>
  `${formatSubscribeCount(channel.subscribe_user_count)} 人已订阅`;
