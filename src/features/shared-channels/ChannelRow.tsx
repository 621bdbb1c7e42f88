import { StyleSheet } from 'react-native';

import { FoundChannelRow } from '@/components/channel/FoundChannelRow';
import { SubscriptionToggle } from '@/components/channel/SubscriptionToggle';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { formatTimeAgo } from '@/ui/format/time';
import { useTimeText } from '@/ui/format/use-time-text';

interface ChannelRowProps {
  channel: SubscriptionChannel;
  onPress: (channel: SubscriptionChannel) => void;
  onToggle: (channel: SubscriptionChannel) => Promise<void>;
}

export function ChannelRow({ channel, onPress, onToggle }: ChannelRowProps) {
  const { last_update_time } = channel;
  const timeText = useTimeText(() => (last_update_time ? formatTimeAgo(last_update_time) : ''));
  return (
    <FoundChannelRow
      channel={channel}
      onPress={() => onPress(channel)}
      side={48}
      facts={timeText}
      factsSize={12}
      style={styles.row}
    >
      <SubscriptionToggle channel={channel} onToggle={onToggle} />
    </FoundChannelRow>
  );
}

const styles = StyleSheet.create({ row: { padding: 12 } });
