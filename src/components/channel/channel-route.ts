import type { SubscriptionChannel } from '@/services/api/types/channels';

type OpenableChannel = Pick<SubscriptionChannel, 'channel_id' | 'name' | 'surface_url'>;

/** The route of a channel's page. Name and icon are shown until the page has loaded. */
export const channelRoute = ({ channel_id, name, surface_url }: OpenableChannel) =>
  ({
    pathname: '/channel-detail',
    params: { channel_id, channel_name: name, channel_icon: surface_url },
  }) as const;
