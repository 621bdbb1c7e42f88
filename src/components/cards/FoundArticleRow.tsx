import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { FeedEntry } from '@/services/api/types/feed';
import { FallbackImage } from '@/ui/FallbackImage';
import { formatElapsed } from '@/ui/format/time';
import { useTimeText } from '@/ui/format/use-time-text';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { getOssImageUrl } from '@/ui/oss-image';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { channelNameOf, coverOf } from './feed-entry';

interface FoundArticleRowProps {
  article: FeedEntry;
  title: ReactNode;
  /** Shown at the end of the last line. */
  badge?: ReactNode;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** An article in search results or rankings. */
export function FoundArticleRow({ article, title, badge, onPress, style }: FoundArticleRowProps) {
  const { channel, entry_id, pub_time } = article;
  const timeText = useTimeText(() => formatElapsed(pub_time));
  return (
    <Touchable accessibilityRole="link" onPress={onPress} style={[styles.row, style]}>
      <FallbackImage
        uri={getOssImageUrl(coverOf(article), 144, 144)}
        recyclingKey={entry_id}
        style={styles.cover}
      />
      <View style={styles.texts}>
        {title}
        <View style={styles.foot}>
          {!!channel?.surface_url && (
            <FallbackImage
              uri={channel.surface_url}
              recyclingKey={entry_id}
              cachePolicy={CACHE_POLICIES.avatar}
              style={styles.avatar}
            />
          )}
          <ThemedText tone="text_third" numberOfLines={1} style={[styles.small, styles.channel]}>
            {channelNameOf(article)}
          </ThemedText>
          <ThemedText tone="text_third" numberOfLines={1} style={[styles.small, styles.time]}>
            {timeText}
          </ThemedText>
          {badge}
        </View>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  cover: { width: 48, height: 48, borderRadius: 10 },
  texts: { flex: 1, gap: 4 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 20 },
  avatar: { width: 14, height: 14, borderWidth: 1, borderRadius: 4, borderColor: 'white' },
  channel: { flexShrink: 1 },
  time: { flexGrow: 1, flexShrink: 0 },
  small: { fontSize: 12, lineHeight: 18 },
});
