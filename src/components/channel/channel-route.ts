import type { SubscriptionChannel } from '@/services/api/types/channels';

type OpenableChannel = Pick<SubscriptionChannel, 'channel_id' | 'name' | 'surface_url'>;

/** The way to a channel, with what its page shows until it has loaded. */
export const channelRoute = ({ channel_id, name, surface_url }: OpenableChannel) =>
  ({
    pathname: '/channel-detail',
    params: { channel_id, channel_name: name, channel_icon: surface_url },
  }) as const;
