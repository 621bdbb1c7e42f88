import { useState } from 'react';

import { ASK_TO_UNSUBSCRIBE } from '@/components/channel/unsubscribe-questions';
import type { EntryChannel } from '@/services/api/types/channels';
import type { FeedEntry } from '@/services/api/types/feed';
import { useToggleSubscription } from '@/services/query/subscriptions';
import type { AnalyticsContextValue } from '@/shell/analytics/analytics';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { useConfirmDialog } from '@/ui/confirm-dialog';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

import { reportInteraction } from './report-interaction';

/**
 * Subscribes to the channels of a topic's articles. A subscription shows in all rows of the channel
 * before the server has answered.
 */
export function useChannelSubscribe(topicId: string, capture: AnalyticsContextValue['capture']) {
  const requireLogin = useRequireLogin();
  const { mutateAsync: toggle, isPending } = useToggleSubscription();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const task = useScreenTask();
  /** The channel whose subscription is on its way. */
  const [ahead, setAhead] = useState<string>();

  const subscribe = async (channelId: string) => {
    setAhead(channelId);
    try {
      await toggle({ channelId, hasSubscribed: false });
      toast.text('订阅成功');
      reportInteraction(capture, { topic_id: topicId }, 'channel_subscribed');
    } catch (error) {
      toastFailure(error);
    }
    setAhead(undefined);
  };

  const unsubscribe = async (channelId: string) => {
    try {
      await toggle({ channelId, hasSubscribed: true });
      toast.text('已取消订阅');
    } catch (error) {
      toastFailure(error);
    }
  };

  return {
    isPending,
    getIsSubscribed: ({ channel }: FeedEntry) =>
      Boolean(channel?.channel_id) &&
      (channel?.channel_id === ahead || channel?.has_subscribed === true),
    handleSubscribeChannel: ({ channel_id }: EntryChannel, isSubscribed: boolean) =>
      requireLogin(() => {
        if (!isSubscribed) return task.run(() => subscribe(channel_id));
        confirm({ ...ASK_TO_UNSUBSCRIBE, onConfirm: () => unsubscribe(channel_id) });
      }),
    ConfirmDialogHolder,
  };
}
