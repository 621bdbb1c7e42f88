import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, View } from 'react-native';

import type { SubscriptionChannel } from '@/services/api/types/channels';
import { Button } from '@/ui/Button';
import { FallbackImage } from '@/ui/FallbackImage';
import { ThemedText } from '@/ui/ThemedText';
import { formatTimeAgo } from '@/ui/format/time';
import { getOssImageUrl } from '@/ui/oss-image';

interface ChannelRowProps {
  channel: SubscriptionChannel;
  onUnsubscribe: () => void;
}

export function ChannelRow({ channel, onUnsubscribe }: ChannelRowProps) {
  const router = useRouter();
  const { channel_id, name, surface_url, last_update_time, user_update_count } = channel;
  const facts = [
    last_update_time && `${formatTimeAgo(last_update_time)}更新`,
    user_update_count && `${user_update_count} 篇新文章`,
  ];

  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="button"
        onPress={() => router.push({ pathname: '/channel-detail', params: { channel_id } })}
        style={({ pressed }) => [styles.channel, pressed && styles.pressed]}
      >
        <FallbackImage uri={getOssImageUrl(surface_url, 144, 144)} style={styles.avatar} />
        <View style={styles.texts}>
          <ThemedText style={styles.name} numberOfLines={1}>
            {name}
          </ThemedText>
          <ThemedText tone="text_third" style={styles.facts} numberOfLines={1}>
            {facts.filter(Boolean).join(' · ')}
          </ThemedText>
        </View>
      </Pressable>
      <Button
        label="已订阅"
        accessibilityLabel={`取消订阅${name}`}
        variant="outlined"
        size="small"
        color="text_disable"
        labelTone="text_third"
        hitSlop={8}
        onPress={onUnsubscribe}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
  channel: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  pressed: { opacity: 0.7 },
  avatar: { width: 48, height: 48, borderRadius: 12 },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
  facts: { fontSize: 12, lineHeight: 18 },
});
