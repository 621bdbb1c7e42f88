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

const FULL = 50;
const SMALL = 32;
const TIME_LINE = 18;
/** Scroll offset of the feed at which the section has its smallest size. */
const COLLAPSE_DISTANCE = 120;
const TIME_FADE_DISTANCE = 80;

interface TopicInfoSectionProps {
  topic: TopicRecord;
  /** Scroll offset of the feed below. */
  scrollAnim: SharedValue<number>;
}

function interpolateScroll(offset: number, from: number, to: number, way?: number): number {
  'worklet';
  // Not a parameter default: on a phone, react-native-worklets evaluates defaults before captured
  // values such as `COLLAPSE_DISTANCE` exist.
  return interpolate(offset, [0, way ?? COLLAPSE_DISTANCE], [from, to], Extrapolation.CLAMP);
}

/** The topic's cover and name, which shrink while the feed scrolls. */
export function TopicInfoSection({ topic, scrollAnim }: TopicInfoSectionProps) {
  const { name, surface_url, last_update_time } = topic;
  const room = useAnimatedStyle(() => {
    const side = interpolateScroll(scrollAnim.get(), FULL, SMALL);
    return { gap: (12 * side) / FULL, paddingBottom: (16 * side) / FULL };
  });
  const cover = useAnimatedStyle(() => {
    const side = interpolateScroll(scrollAnim.get(), FULL, SMALL);
    return { width: side, height: side };
  });
  const timeText = useTimeText(() => (last_update_time ? formatTimeAgo(last_update_time) : ''));
  const line = TIME_LINE * useWindowDimensions().fontScale;
  const time = useAnimatedStyle(() => ({
    height: interpolateScroll(scrollAnim.get(), line, 0),
    opacity: interpolateScroll(scrollAnim.get(), 1, 0, TIME_FADE_DISTANCE),
  }));

  return (
    <Animated.View style={[styles.row, room]}>
      <Animated.View style={[styles.cover, cover]}>
        <FallbackImage
          uri={getOssImageUrl(surface_url, 120, 120)}
          cachePolicy={CACHE_POLICIES.avatar}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
      <View style={styles.texts}>
        <Animated.View style={[styles.time, time]}>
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
  timeText: { fontSize: 12, lineHeight: TIME_LINE },
  name: { ...FontWeights.semibold, fontSize: 18, lineHeight: 26 },
});
