import { useState } from 'react';

import { useSubscriptionToggle } from '@/components/channel/use-subscription-toggle';
import type { EntryChannel } from '@/services/api/types/channels';
import type { FeedEntry } from '@/services/api/types/feed';
import type { AnalyticsContextValue } from '@/shell/analytics/analytics';

import { reportInteraction } from './report-interaction';

/**
 * `handleSubscribeChannel` subscribes to or unsubscribes from the channel of an article. All
 * articles of the channel show a new subscription before the server responds.
 */
export function useChannelSubscribe(topicId: string, capture: AnalyticsContextValue['capture']) {
  const { toggle, ConfirmDialogHolder } = useSubscriptionToggle();
  /** Ids of the channels whose subscribe request is pending. */
  const [pendingIds, setPendingIds] = useState<readonly string[]>([]);

  const subscribe = async (channel: EntryChannel) => {
    const id = channel.channel_id;
    setPendingIds((ids) => [...ids, id]);
    await toggle({ ...channel, has_subscribed: false }, () =>
      reportInteraction(capture, { topic_id: topicId }, 'channel_subscribed'),
    );
    setPendingIds((ids) => ids.filter((other) => other !== id));
  };

  return {
    getIsSubscribed: ({ channel }: FeedEntry) =>
      channel?.has_subscribed === true || pendingIds.includes(channel?.channel_id ?? ''),
    handleSubscribeChannel: async (channel: EntryChannel, isSubscribed: boolean) => {
      if (pendingIds.includes(channel.channel_id)) return;
      if (isSubscribed) return toggle({ ...channel, has_subscribed: true });
      // Not awaited: the row already shows the new state.
      void subscribe(channel);
    },
    ConfirmDialogHolder,
  };
}
