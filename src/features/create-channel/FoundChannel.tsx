import { ASK_TO_UNSUBSCRIBE } from '@/components/channel/unsubscribe-questions';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useToggleSubscription } from '@/services/query/subscriptions';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { Button } from '@/ui/Button';
import { useConfirmDialog } from '@/ui/confirm-dialog';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

import { ChannelCard } from './ChannelCard';

interface FoundChannelProps {
  channel: SubscriptionChannel;
  onSubscribedChange: (channel: SubscriptionChannel) => void;
}

/** The channel behind a link, which the reader can subscribe to. */
export function FoundChannel({ channel, onSubscribedChange }: FoundChannelProps) {
  const requireLogin = useRequireLogin();
  const toggleSubscription = useToggleSubscription();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const { busy, run } = useScreenTask();
  const hasSubscribed = channel.has_subscribed === true;

  const change = async (isGone: () => boolean) => {
    try {
      await toggleSubscription.mutateAsync({ channelId: channel.channel_id, hasSubscribed });
      if (isGone()) return;
      onSubscribedChange({ ...channel, has_subscribed: !hasSubscribed });
      if (hasSubscribed) toast.success('已取消订阅');
      else toast.text('订阅成功');
    } catch (error) {
      if (!isGone()) toastFailure(error);
    }
  };

  const press = () =>
    requireLogin(() => {
      if (!hasSubscribed) return run(change);
      confirm({
        ...ASK_TO_UNSUBSCRIBE,
        onConfirm: () => change(() => false),
      });
    });

  return (
    <>
      <ChannelCard channel={channel} side={42}>
        <Button
          label={hasSubscribed ? '已订阅' : '订阅'}
          size="small"
          color={hasSubscribed ? 'color_gray_3' : 'brand_color_5'}
          labelTone={hasSubscribed ? 'text_second' : undefined}
          busy={busy}
          hitSlop={8}
          onPress={press}
        />
      </ChannelCard>
      {ConfirmDialogHolder}
    </>
  );
}
