import { StyleSheet, useWindowDimensions } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, type SharedValue } from 'react-native-reanimated';

import type { PlayerTrack } from '@/shell/player/types';
import { FontWeights } from '@/ui/colors';

import { COLLAPSED_MOTION } from './cover-motion';
import { TrackPicture } from './TrackPicture';

function between(expanded: number, collapsed: number, motion: number): number {
  'worklet';
  return interpolate(motion, [0, COLLAPSED_MOTION], [expanded, collapsed], 'clamp');
}

/**
 * The minimum window height for showing the cover, in points. In a shorter window, for example in
 * split screen, the controls need its space.
 */
const MIN_WINDOW_HEIGHT = 540;

interface PlayerCoverProps {
  track: PlayerTrack | null;
  motion: SharedValue<number>;
}

/** The title and the cover. Both shrink when the user scrolls down in the text below them. */
export function PlayerCover({ track, motion }: PlayerCoverProps) {
  const { height } = useWindowDimensions();
  const titleStyle = useAnimatedStyle(() => {
    const motionValue = motion.get();
    return {
      fontSize: between(20, 14, motionValue),
      lineHeight: between(28, 20, motionValue),
      marginBottom: between(24, 12, motionValue),
    };
  });
  const coverStyle = useAnimatedStyle(() => {
    const motionValue = motion.get();
    const size = between(190, 100, motionValue);
    return { width: size, height: size, marginBottom: between(24, 28, motionValue) };
  });
  return (
    <>
      <Animated.Text numberOfLines={1} style={[styles.title, titleStyle]}>
        {track?.title}
      </Animated.Text>
      {height >= MIN_WINDOW_HEIGHT && (
        <Animated.View style={[styles.cover, coverStyle]}>
          {track && <TrackPicture track={track} iconSize={56} style={styles.picture} />}
        </Animated.View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  title: {
    ...FontWeights.semibold,
    marginTop: 12,
    paddingHorizontal: 24,
    color: 'white',
    textAlign: 'center',
  },
  cover: { alignSelf: 'center' },
  picture: { flex: 1, borderRadius: 12, boxShadow: '0 8px 24px rgba(0, 0, 0, 0.3)' },
});
