/*
 * Shows a channel of a collection as a card with its subscriber count and a subscription toggle.
 */
import { StyleSheet } from 'react-native';

import { FoundChannelRow } from '@/components/channel/FoundChannelRow';
import { SubscriptionToggle } from '@/components/channel/SubscriptionToggle';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useColors } from '@/ui/theme';

import { formatSubscribeCount } from './format-subscribe-count';

interface CardChannelRowProps {
  channel: SubscriptionChannel;
  onPress: () => void;
  onToggle: (channel: SubscriptionChannel) => Promise<void>;
}

/**
 * A description that is missing or only whitespace becomes `undefined`, so the row never gets a
 * blank string. A missing subscriber count is formatted as 0. The toggle is passed as a child, and
 * its `onToggle` is separate from the `onPress` of the row.
 */
export function CardChannelRow({ channel, onPress, onToggle }: CardChannelRowProps) {
  const colors = useColors();
  return (
    <FoundChannelRow
      channel={channel}
      onPress={onPress}
      side={48}
      radius={16}
      description={channel.description?.trim() || undefined}
      facts={`${formatSubscribeCount(channel.subscribe_user_count ?? 0)} 人已订阅`}
      style={[styles.card, { backgroundColor: colors.bg_container }]}
    >
      <SubscriptionToggle channel={channel} onToggle={onToggle} />
    </FoundChannelRow>
  );
}

const styles = StyleSheet.create({
  card: { marginBottom: 8, padding: 12, borderRadius: 16 },
});
