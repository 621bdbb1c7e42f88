import { useRouter } from 'expo-router';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { channelRoute } from '@/components/channel/channel-route';
import { FavoriteButtonWithBanner } from '@/components/favorite/FavoriteButtonWithBanner';
import { ThinStar } from '@/components/favorite/star-icons';
import { ShareButtonWithSheet } from '@/components/share/ShareButtonWithSheet';
import { TranslatableText } from '@/components/translation/TranslatableText';
import type { FeedEntry } from '@/services/api/types/feed';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { useTimeText } from '@/ui/format/use-time-text';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { getCoverUrl } from '@/ui/oss-image';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { articleCard, articleEntity } from './card-analytics';
import {
  ageOf,
  channelNameOf,
  coverOf,
  hasTopLine,
  getInfoBarProps,
  isRead,
  shareDescription,
  getTitleProps,
  topicOf,
} from './feed-entry';
import { FeedInfoBar } from './InfoBar';
import { TopicChip } from './TopicChip';
import { useCardReport } from './use-card-report';

const THUMBNAIL = 70;
const TOUCH_AREA = { top: 5, right: 5, bottom: 5, left: 5 };

export interface FeedItemProps {
  item: FeedEntry;
  onPress: (entry: FeedEntry) => void;
  /** `pageY` is relative to the window. */
  onLongPress?: (entry: FeedEntry, pageY: number) => void;
  /** Id of the channel or group whose list this is, or "all" for the list of all subscriptions. */
  currentChannelId?: string;
  currentChannelIsGroup?: boolean;
  initialFavorited?: boolean;
  /** Also called when a failed change is rolled back. */
  onFavoriteChange?: (entryId: string, favorited: boolean) => void;
  listIndex?: number;
  /** The screen's name in analytics. Without it, no `card_interacted` events are logged. */
  source?: string;
}

/** An article as a row of a list, with a small image. */
export const FeedItem = memo(function FeedItem({
  item,
  onPress,
  onLongPress,
  currentChannelId,
  currentChannelIsGroup = false,
  initialFavorited = false,
  onFavoriteChange,
  listIndex = 0,
  source,
}: FeedItemProps) {
  const colors = useColors();
  const topic = topicOf(item);
  const showsTopLine = hasTopLine(item);
  const cover = coverOf(item);
  const channelId = item.channel?.channel_id ?? '';

  const report = useCardReport({
    cardInfo: articleCard('list', listIndex),
    contentEntity: articleEntity(item),
    source,
  });

  return (
    <Touchable
      accessibilityRole="link"
      onPress={() => onPress(item)}
      onLongPress={onLongPress && (({ nativeEvent }) => onLongPress(item, nativeEvent.pageY))}
      style={[styles.row, showsTopLine && styles.higherRow, { backgroundColor: colors.bg_modal }]}
    >
      {showsTopLine && (
        <View style={styles.topLine}>
          <FeedInfoBar {...getInfoBarProps(item)} />
          {topic && <TopicChip topic={topic} />}
        </View>
      )}
      <View style={styles.content}>
        <View style={styles.texts}>
          <TranslatableText
            {...getTitleProps(item)}
            tone={isRead(item) ? 'text_third' : 'text_first'}
            textStyle={styles.title}
            numberOfLines={2}
          />
          <View style={styles.meta}>
            <Origin item={item} withChannel={currentChannelId === 'all' || currentChannelIsGroup} />
            <View style={styles.actions}>
              <FavoriteButtonWithBanner
                entryId={item.entry_id}
                entryType={item.entry_type}
                channelId={channelId}
                initialFavorited={initialFavorited}
                icon={ThinStar}
                size={16}
                color={colors.text_disable}
                hitSlop={TOUCH_AREA}
                onFavoriteChange={(favorited, isRollback) => {
                  if (favorited && !isRollback) report('article_bookmarked');
                  onFavoriteChange?.(item.entry_id, favorited);
                }}
              />
              <ShareButtonWithSheet
                entryId={item.entry_id}
                channelId={channelId}
                contentEntryType={item.entry_type}
                title={item.title ?? ''}
                description={shareDescription(item, 'description')}
                imageUrl={item.surface_url}
                size={16}
                color={colors.text_disable}
                hitSlop={TOUCH_AREA}
                onSharePress={() => report('share_clicked')}
              />
            </View>
          </View>
        </View>
        {cover && (
          <FallbackImage
            uri={getCoverUrl(cover, THUMBNAIL, THUMBNAIL)}
            recyclingKey={item.entry_id}
            style={styles.thumbnail}
          />
        )}
      </View>
    </Touchable>
  );
});

/** The publication time, and the channel in lists with several channels. */
function Origin({ item, withChannel }: { item: FeedEntry; withChannel: boolean }) {
  const colors = useColors();
  const router = useRouter();
  const name = channelNameOf(item);
  const { channel } = item;
  const timeText = useTimeText(() => ageOf(item));
  const open = () => {
    if (!channel?.channel_id) return;
    router.push(channelRoute(channel));
  };
  return (
    <View style={styles.origin}>
      {withChannel && (channel?.surface_url || name) && (
        <Touchable accessibilityRole="link" hitSlop={6} onPress={open} style={styles.channel}>
          {channel?.surface_url && (
            <FallbackImage
              uri={channel.surface_url}
              cachePolicy={CACHE_POLICIES.avatar}
              recyclingKey={channel.channel_id}
              style={[styles.avatar, { borderColor: colors.text_white }]}
            />
          )}
          {!!name && (
            <ThemedText
              tone="text_second"
              numberOfLines={1}
              style={[styles.metaText, styles.shrinking]}
            >
              {name}
            </ThemedText>
          )}
        </Touchable>
      )}
      <ThemedText
        // Always set: Android keeps a label after its prop is removed, and list rows are recycled.
        accessibilityLabel={isRead(item) ? `已读，${timeText}` : timeText}
        tone="text_disable"
        style={[styles.metaText, styles.age]}
      >
        {timeText}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 115, paddingHorizontal: 16, paddingTop: 20 },
  higherRow: { minHeight: 145 },
  topLine: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 22,
    marginBottom: 12,
    overflow: 'hidden',
  },
  shrinking: { flexShrink: 1 },
  content: { flex: 1, flexDirection: 'row', gap: 16 },
  texts: { flex: 1, justifyContent: 'space-between', paddingBottom: 12 },
  title: { ...FontWeights.medium, fontSize: 16, lineHeight: 22 },
  meta: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  origin: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 6 },
  channel: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 6 },
  avatar: { width: 14, height: 14, borderRadius: 7, borderWidth: 1 },
  metaText: { fontSize: 11, lineHeight: 16 },
  age: { flexShrink: 0 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 19 },
  thumbnail: { width: THUMBNAIL, height: THUMBNAIL, marginTop: 2, borderRadius: 8 },
});
