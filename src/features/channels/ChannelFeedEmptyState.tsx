import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { DORMANT_TITLE, isDormantEmpty } from '@/components/channel/channel-status';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { CHANNEL_EMPTY_ILLUSTRATION_URL } from '@/settings';
import { ThemedText } from '@/ui/ThemedText';

export function ChannelFeedEmptyState({ channel }: { channel?: SubscriptionChannel | null }) {
  return (
    <View style={styles.area}>
      <Image source={{ uri: CHANNEL_EMPTY_ILLUSTRATION_URL }} style={styles.picture} />
      <ThemedText tone="text_third" style={styles.text}>
        {isDormantEmpty(channel)
          ? DORMANT_TITLE
          : '小芯正在努力搜寻相关内容，请等待一段时间，先去其他频道看看吧'}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', gap: 16, paddingTop: 80, paddingHorizontal: 20 },
  picture: { width: 117, height: 115, borderRadius: 12 },
  text: { maxWidth: 215, fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
