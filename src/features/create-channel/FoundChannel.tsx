import { SubscriptionToggle } from '@/components/channel/SubscriptionToggle';
import { useSubscriptionToggle } from '@/components/channel/use-subscription-toggle';
import type { SubscriptionChannel } from '@/services/api/types/channels';

import { ChannelCard } from './ChannelCard';

/** The channel that was found for a link, with a subscribe button. */
export function FoundChannel({ channel }: { channel: SubscriptionChannel }) {
  const { toggle, ConfirmDialogHolder } = useSubscriptionToggle({ unsubscribedToast: 'success' });
  return (
    <>
      <ChannelCard channel={channel} side={42}>
        <SubscriptionToggle
          channel={channel}
          onToggle={toggle}
          fill="brand_color_6"
          tone="text_white"
          subscribedFill="color_gray_3"
          subscribedTone="text_second"
        />
      </ChannelCard>
      {ConfirmDialogHolder}
    </>
  );
}
