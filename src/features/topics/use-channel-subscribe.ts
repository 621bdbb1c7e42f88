import { useState } from 'react';

import { useSubscriptionToggle } from '@/components/channel/use-subscription-toggle';
import type { EntryChannel } from '@/services/api/types/channels';
import type { FeedEntry } from '@/services/api/types/feed';
import type { AnalyticsContextValue } from '@/shell/analytics/analytics';

import { reportInteraction } from './report-interaction';

/**
 * Subscribes to the channels of a topic's articles. A new subscription shows in all rows of its
 * channel before the server has answered.
 */
export function useChannelSubscribe(topicId: string, capture: AnalyticsContextValue['capture']) {
  const { toggle, ConfirmDialogHolder } = useSubscriptionToggle();
  /** The channels whose subscription is on its way. */
  const [ahead, setAhead] = useState<readonly string[]>([]);

  const subscribe = async (channel: EntryChannel) => {
    const id = channel.channel_id;
    setAhead((ids) => [...ids, id]);
    await toggle({ ...channel, has_subscribed: false }, () =>
      reportInteraction(capture, { topic_id: topicId }, 'channel_subscribed'),
    );
    setAhead((ids) => ids.filter((other) => other !== id));
  };

  return {
    getIsSubscribed: ({ channel }: FeedEntry) =>
      channel?.has_subscribed === true || ahead.includes(channel?.channel_id ?? ''),
    handleSubscribeChannel: async (channel: EntryChannel, isSubscribed: boolean) => {
      if (ahead.includes(channel.channel_id)) return;
      if (isSubscribed) return toggle({ ...channel, has_subscribed: true });
      // Not waited for: the row shows the outcome already.
      void subscribe(channel);
    },
    ConfirmDialogHolder,
  };
}
