import { StyleSheet } from 'react-native';

import { FoundChannelRow } from '@/components/channel/FoundChannelRow';
import { SubscribeButton } from '@/components/channel/SubscribeButton';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { formatTimeAgo } from '@/ui/format/time';

interface ChannelRowProps {
  channel: SubscriptionChannel;
  onPress: (channel: SubscriptionChannel) => void;
  onToggle: (channel: SubscriptionChannel) => Promise<void>;
}

export const ChannelRow = ({ channel, onPress, onToggle }: ChannelRowProps) => (
  <FoundChannelRow
    channel={channel}
    onPress={() => onPress(channel)}
    side={48}
    facts={channel.last_update_time ? formatTimeAgo(channel.last_update_time) : ''}
    factsSize={12}
    style={styles.row}
  >
    <SubscribeButton channel={channel} onToggle={onToggle} />
  </FoundChannelRow>
);

const styles = StyleSheet.create({ row: { padding: 12 } });
