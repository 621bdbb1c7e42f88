import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { channelNameOf, coverOf, getTitleProps } from '@/components/cards/feed-entry';
import { SubscriptionToggle } from '@/components/channel/SubscriptionToggle';
import { parseHighlightText } from '@/components/parse-highlight-text';
import { TranslatableText } from '@/components/translation/TranslatableText';
import type { EntryChannel } from '@/services/api/types/channels';
import type { FeedEntry } from '@/services/api/types/feed';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { formatTimeAgo } from '@/ui/format/time';
import { useTimeText } from '@/ui/format/use-time-text';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { getOssImageUrl } from '@/ui/oss-image';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

/** Labels by `info_source_type` in topics. The rest of the app labels type 1 as a website. */
const SOURCE_TYPE_NAMES: Partial<Record<number, string>> = { 1: 'RSS', 2: '公众号', 3: '播客' };

interface ArticleItemProps {
  item: FeedEntry;
  isSubscribed: boolean;
  onArticlePress: (item: FeedEntry) => void;
  onChannelPress: (item: FeedEntry) => void;
  onSubscribeChannel: (channel: EntryChannel, isSubscribed: boolean) => Promise<void>;
}

/** An article in the timeline of a topic. */
export const ArticleItem = memo(function ArticleItem({
  item,
  isSubscribed,
  onArticlePress,
  onChannelPress,
  onSubscribeChannel,
}: ArticleItemProps) {
  const colors = useColors();
  const { entry_id, abstract, channel, info_source, pub_time } = item;
  const kind = SOURCE_TYPE_NAMES[info_source?.info_source_type ?? 0];
  const timeText = useTimeText(() => (pub_time ? formatTimeAgo(pub_time) : ''));
  const cover = getOssImageUrl(coverOf(item), 720, 400);

  return (
    <Touchable
      accessibilityRole="link"
      onPress={() => onArticlePress(item)}
      pressedOpacity={0.8}
      style={styles.row}
    >
      <View style={styles.source}>
        <Touchable
          accessibilityRole="link"
          hitSlop={TOUCH_AREA}
          onPress={() => onChannelPress(item)}
          style={styles.channel}
        >
          <FallbackImage
            uri={info_source?.info_source_profile || channel?.surface_url}
            recyclingKey={entry_id}
            cachePolicy={CACHE_POLICIES.avatar}
            style={styles.avatar}
          />
          <ThemedText numberOfLines={1} style={styles.name}>
            {kind ? `${channelNameOf(item)}-${kind}` : channelNameOf(item)}
          </ThemedText>
        </Touchable>
        {!!channel?.channel_id && (
          <SubscriptionToggle
            channel={{ ...channel, has_subscribed: isSubscribed }}
            subscribedTone="text_second"
            onToggle={() => onSubscribeChannel(channel, isSubscribed)}
          />
        )}
        <ThemedText tone="text_third" style={styles.time}>
          {timeText}
        </ThemedText>
      </View>
      <View style={styles.content}>
        <View style={styles.timeline}>
          <View style={[styles.dashes, { borderColor: colors.color_gray_5 }]} />
        </View>
        <View style={styles.texts}>
          <TranslatableText {...getTitleProps(item)} textStyle={styles.title} numberOfLines={2} />
          {!!abstract && (
            <ThemedText tone="text_second" style={styles.abstract} numberOfLines={4}>
              {parseHighlightText(abstract, colors.brand_color_5)}
            </ThemedText>
          )}
          {cover && <FallbackImage uri={cover} recyclingKey={entry_id} style={styles.cover} />}
        </View>
      </View>
    </Touchable>
  );
});

const TOUCH_AREA = { top: 10, right: 0, bottom: 10, left: 10 };

const styles = StyleSheet.create({
  row: { gap: 8, paddingHorizontal: 16, paddingTop: 12 },
  source: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  channel: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 6 },
  avatar: { width: 20, height: 20, borderRadius: 10 },
  name: { ...FontWeights.semibold, flexShrink: 1, fontSize: 13, lineHeight: 18 },
  time: { flexShrink: 0, marginLeft: 'auto', fontSize: 12, lineHeight: 18 },
  content: { flexDirection: 'row', gap: 16 },
  // Shows only the left side of the dashed border and clips the rest.
  timeline: { width: 1, marginLeft: 9, overflow: 'hidden' },
  dashes: { flex: 1, width: 4, borderWidth: 1, borderStyle: 'dashed' },
  texts: { flex: 1, gap: 6, paddingBottom: 12 },
  title: { ...FontWeights.semibold, lineHeight: 23 },
  abstract: { fontSize: 14, lineHeight: 21 },
  cover: { width: '100%', aspectRatio: 1.8, marginTop: 4, borderRadius: 10 },
});
