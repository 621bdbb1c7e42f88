import { SubscribeButton } from '@/components/channel/SubscribeButton';
import { useSubscriptionToggle } from '@/components/channel/use-subscription-toggle';
import type { SubscriptionChannel } from '@/services/api/types/channels';

import { ChannelCard } from './ChannelCard';

interface FoundChannelProps {
  channel: SubscriptionChannel;
  onSubscribedChange: (channel: SubscriptionChannel) => void;
}

/** The channel behind a link, which the reader can subscribe to. */
export function FoundChannel({ channel, onSubscribedChange }: FoundChannelProps) {
  const { toggle, ConfirmDialogHolder } = useSubscriptionToggle({ endToast: 'success' });
  return (
    <>
      <ChannelCard channel={channel} side={42}>
        <SubscribeButton
          channel={channel}
          onToggle={() =>
            toggle(channel, (has_subscribed) => onSubscribedChange({ ...channel, has_subscribed }))
          }
        />
      </ChannelCard>
      {ConfirmDialogHolder}
    </>
  );
}
