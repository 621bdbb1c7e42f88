import { StyleSheet, View } from 'react-native';

import type { SubscriptionChannel } from '@/services/api/types/channels';
import { CheckboxRow } from '@/ui/CheckboxRow';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { ThemedText } from '@/ui/ThemedText';

interface ChannelRowProps {
  channel: SubscriptionChannel;
  chosen: boolean;
  onPress: () => void;
}

export function ChannelRow({ channel, chosen, onPress }: ChannelRowProps) {
  return (
    <CheckboxRow
      accessibilityLabel={channel.name}
      isTicked={chosen}
      onPress={onPress}
      style={[styles.row, !chosen && styles.faded]}
    >
      <FallbackImage
        uri={channel.surface_url}
        recyclingKey={channel.channel_id}
        cachePolicy={CACHE_POLICIES.avatar}
        style={styles.avatar}
      />
      <View style={styles.texts}>
        <ThemedText numberOfLines={1} style={styles.name}>
          {channel.name}
        </ThemedText>
        <ThemedText tone="text_third" numberOfLines={1} style={styles.description}>
          {channel.description}
        </ThemedText>
      </View>
    </CheckboxRow>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: 10 },
  faded: { opacity: 0.5 },
  avatar: { width: 48, height: 48, borderRadius: 12 },
  texts: { flex: 1, gap: 2 },
  name: { ...FontWeights.semibold, fontSize: 14, lineHeight: 20 },
  description: { fontSize: 12, lineHeight: 18 },
});
