import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';

import type { TopicRecord } from '@/services/api/types/topics';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { formatTimeAgo } from '@/ui/format/time';
import { useTimeText } from '@/ui/format/use-time-text';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { getOssImageUrl } from '@/ui/oss-image';
import { ThemedText } from '@/ui/ThemedText';

const COVER_SIZE = 50;
const SMALL_COVER_SIZE = 32;
const TIME_LINE_HEIGHT = 18;
/** Scroll offset of the feed at which the section has its smallest size. */
const COLLAPSE_DISTANCE = 120;
const TIME_FADE_DISTANCE = 80;

interface TopicInfoSectionProps {
  topic: TopicRecord;
  /** Scroll offset of the feed below. */
  scrollAnim: SharedValue<number>;
}

function interpolateScroll(offset: number, from: number, to: number, distance?: number): number {
  'worklet';
  // Not a parameter default: on a phone, react-native-worklets evaluates defaults before captured
  // values such as `COLLAPSE_DISTANCE` exist.
  return interpolate(offset, [0, distance ?? COLLAPSE_DISTANCE], [from, to], Extrapolation.CLAMP);
}

/**
 * The topic's cover, name and update time. As the user scrolls down the feed, the cover shrinks and
 * the time disappears.
 */
export function TopicInfoSection({ topic, scrollAnim }: TopicInfoSectionProps) {
  const { name, surface_url, last_update_time } = topic;
  const rowStyle = useAnimatedStyle(() => {
    const coverSize = interpolateScroll(scrollAnim.get(), COVER_SIZE, SMALL_COVER_SIZE);
    return { gap: (12 * coverSize) / COVER_SIZE, paddingBottom: (16 * coverSize) / COVER_SIZE };
  });
  const coverStyle = useAnimatedStyle(() => {
    const coverSize = interpolateScroll(scrollAnim.get(), COVER_SIZE, SMALL_COVER_SIZE);
    return { width: coverSize, height: coverSize };
  });
  const timeText = useTimeText(() => (last_update_time ? formatTimeAgo(last_update_time) : ''));
  const timeHeight = TIME_LINE_HEIGHT * useWindowDimensions().fontScale;
  const timeStyle = useAnimatedStyle(() => ({
    height: interpolateScroll(scrollAnim.get(), timeHeight, 0),
    opacity: interpolateScroll(scrollAnim.get(), 1, 0, TIME_FADE_DISTANCE),
  }));

  return (
    <Animated.View style={[styles.row, rowStyle]}>
      <Animated.View style={[styles.cover, coverStyle]}>
        <FallbackImage
          uri={getOssImageUrl(surface_url, 120, 120)}
          cachePolicy={CACHE_POLICIES.avatar}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
      <View style={styles.texts}>
        <Animated.View style={[styles.time, timeStyle]}>
          <ThemedText tone="text_second" style={styles.timeText}>
            {timeText}
          </ThemedText>
        </Animated.View>
        <ThemedText accessibilityRole="header" style={styles.name}>
          {name}
        </ThemedText>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', paddingHorizontal: 16, paddingTop: 8 },
  cover: { borderRadius: 10, overflow: 'hidden' },
  texts: { flex: 1 },
  time: { overflow: 'hidden' },
  timeText: { fontSize: 12, lineHeight: TIME_LINE_HEIGHT },
  name: { ...FontWeights.semibold, fontSize: 18, lineHeight: 26 },
});
