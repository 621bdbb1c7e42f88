import { memo } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';

import { TopicCover } from '@/components/topics/TopicCover';
import { CONTAINED_ROW } from '@/platform/scrolling/row-style';
import type { TopicRecord } from '@/services/api/types/topics';
import { FontWeights } from '@/ui/colors';
import { blockingSecondTap } from '@/ui/DoubleTapGuard';
import { formatRelativeTime } from '@/ui/format/time';
import { useTimeText } from '@/ui/format/use-time-text';
import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface TopicItemProps {
  item: TopicRecord;
  /** Shows an overlay with a button that removes the topic. */
  showOverlay: boolean;
  isRemoving: boolean;
  onPress: (item: TopicRecord) => void;
  /** Shows the overlay of the given topic. Without an id, hides it. */
  onOverlay: (topicId?: string) => void;
  onRemove: (item: TopicRecord) => void;
  onRowLayout: (topicId: string, top: number, height: number) => void;
}

export const TopicItem = memo(function TopicItem({
  item,
  showOverlay,
  isRemoving,
  onPress,
  onOverlay,
  onRemove,
  onRowLayout,
}: TopicItemProps) {
  const colors = useColors();
  const accent = useAccent();
  const { topic_id, name, hook, surface_url, last_update_time, user_subscribe_cnt = 0 } = item;
  const timeText = useTimeText(() =>
    last_update_time ? formatRelativeTime(last_update_time * 1000) : '',
  );
  return (
    <View
      style={CONTAINED_ROW}
      onLayout={({ nativeEvent: { layout } }) => onRowLayout(topic_id, layout.y, layout.height)}
    >
      <Touchable
        accessibilityRole="link"
        onPress={() => showOverlay || onPress(item)}
        longPressLabel="移出我的专题"
        onLongPress={() => onOverlay(topic_id)}
        style={styles.row}
      >
        <TopicCover uri={surface_url} recyclingKey={topic_id} fallback={<TextMark />} />
        <View style={styles.texts}>
          <View style={styles.head}>
            <ThemedText numberOfLines={2} style={styles.name}>
              {name}
            </ThemedText>
            <ThemedText numberOfLines={1} tone="text_third" style={styles.time}>
              {timeText}
            </ThemedText>
          </View>
          {!!hook && (
            <ThemedText numberOfLines={2} tone="text_second" style={styles.hook}>
              {hook}
            </ThemedText>
          )}
          <View style={styles.meta}>
            <View style={[styles.chip, { backgroundColor: colors.bg_float }]}>
              <ThemedText tone="text_second" style={styles.small}>
                {`聚合 ${item.single_doc_cnt ?? 0} 篇`}
              </ThemedText>
              {user_subscribe_cnt > 0 && (
                <>
                  <View style={[styles.divider, { backgroundColor: colors.color_gray_5 }]} />
                  <ThemedText tone="text_second" style={styles.small}>
                    {`已订阅 ${user_subscribe_cnt} 篇`}
                  </ThemedText>
                </>
              )}
            </View>
            {item.is_new_since_last_view && (
              <ThemedText tone={accent} style={[styles.small, FontWeights.medium]}>
                新增
              </ThemedText>
            )}
          </View>
        </View>
      </Touchable>
      {showOverlay && (
        <Animated.View
          entering={FadeIn.duration(200)}
          exiting={FadeOut.duration(200)}
          style={styles.overlay}
        >
          <Touchable
            accessibilityRole="button"
            accessibilityLabel="移出我的专题"
            aria-busy={isRemoving}
            onPress={blockingSecondTap(() => onRemove(item))}
            style={styles.remove}
          >
            {isRemoving ? (
              <ActivityIndicator size={16} color="white" />
            ) : (
              <IconSymbol name="hand.thumbsdown" size={16} color="white" />
            )}
            <ThemedText style={styles.removeText}>移出我的专题</ThemedText>
          </Touchable>
          <Touchable
            accessibilityRole="button"
            accessibilityLabel="关闭"
            hitSlop={12}
            onPress={blockingSecondTap(() => onOverlay())}
            style={styles.close}
          >
            <IconSymbol name="xmark" size={20} color="white" />
          </Touchable>
        </Animated.View>
      )}
    </View>
  );
});

/** Placeholder for a topic without an image. */
const TextMark = () => (
  <>
    <ThemedText allowFontScaling={false} tone="text_second" style={styles.mark}>
      潮芯
    </ThemedText>
    <ThemedText allowFontScaling={false} tone="text_second" style={styles.tinyMark}>
      Tide Wick
    </ThemedText>
  </>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 12 },
  texts: { flex: 1, gap: 4 },
  head: { flexDirection: 'row', gap: 8 },
  name: { ...FontWeights.medium, flex: 1, fontSize: 16, lineHeight: 23 },
  time: { minWidth: 60, fontSize: 12, lineHeight: 23, textAlign: 'right' },
  hook: { fontSize: 13, lineHeight: 19 },
  meta: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 2,
  },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 6,
  },
  small: { fontSize: 11, lineHeight: 16 },
  divider: { width: 1, height: 8 },
  overlay: {
    position: 'absolute',
    top: 2,
    bottom: 2,
    left: 8,
    right: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: 'rgba(0, 0, 0, 0.75)',
  },
  remove: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: 'white',
    borderRadius: 18,
  },
  removeText: { color: 'white', fontSize: 14, lineHeight: 20 },
  close: { position: 'absolute', top: 10, right: 10 },
  mark: { ...FontWeights.semibold, fontSize: 14, lineHeight: 18 },
  tinyMark: { fontSize: 7, lineHeight: 9 },
});
