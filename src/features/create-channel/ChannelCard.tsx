import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { SubscriptionChannel } from '@/services/api/types/channels';
import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { LetterAvatar } from './LetterAvatar';

interface ChannelCardProps {
  channel: SubscriptionChannel;
  /** Width and height of the avatar. */
  side: number;
  /** Shown if the channel has no description. */
  noDescription?: string;
  /** Rendered at the right edge. */
  children: ReactNode;
}

export function ChannelCard({ channel, side, noDescription, children }: ChannelCardProps) {
  const colors = useColors();
  const description = channel.description || noDescription;
  return (
    <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
      <LetterAvatar uri={channel.surface_url} name={channel.name} side={side} />
      <View style={styles.texts}>
        <ThemedText numberOfLines={1} style={styles.name}>
          {channel.name}
        </ThemedText>
        {!!description && (
          <ThemedText tone="text_second" numberOfLines={1} style={styles.small}>
            {description}
          </ThemedText>
        )}
        <ThemedText tone="text_third" style={styles.small}>
          {`${channel.subscribe_user_count ?? 0} 人已订阅`}
        </ThemedText>
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, borderRadius: 12 },
  texts: { flex: 1, gap: 1 },
  name: { ...FontWeights.semibold, fontSize: 15, lineHeight: 22 },
  small: { fontSize: 12, lineHeight: 18 },
});
