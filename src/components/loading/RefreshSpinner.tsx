import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';

import { Picture } from '@/platform/picture';
import { REFRESH_DISTANCE } from '@/platform/scrolling/pull-refresh';
import { Spinning } from '@/ui/Spinning';

/** Pull distance that triggers a refresh. */
export const REFRESH_THRESHOLD = REFRESH_DISTANCE;
/** Height that the list leaves free for the spinner while refreshing. */
export const SPINNER_HEIGHT = 60;

const FADE_OUT = 200;
const RADIUS = 20;
const QUARTER = (2 * Math.PI * RADIUS) / 4;

type RefreshSpinnerProps = {
  /** The list's scroll offset. Negative while the list is pulled down. */
  scrollY: SharedValue<number>;
  isRefreshing: boolean;
};

/** Rendered behind a list, and visible in the space at its top during a pull or a refresh. */
export function RefreshSpinner({ scrollY, isRefreshing }: RefreshSpinnerProps) {
  const refreshOpacity = useSharedValue(0);
  useEffect(() => {
    refreshOpacity.set(isRefreshing ? 1 : withTiming(0, { duration: FADE_OUT }));
  }, [refreshOpacity, isRefreshing]);

  const fadeStyle = useAnimatedStyle(() => {
    const pullOpacity = interpolate(
      -scrollY.get(),
      [0, 0.4 * REFRESH_THRESHOLD, REFRESH_THRESHOLD],
      [0, 0.6, 1],
      'clamp',
    );
    return { opacity: pullOpacity + refreshOpacity.get() * (1 - pullOpacity) };
  });

  return (
    <Animated.View style={[styles.strip, fadeStyle]}>
      <View style={styles.disc}>
        <Picture source={require('../../../assets/icon.png')} style={styles.icon} />
      </View>
      {/* Spin only while refreshing: an endless animation costs time in every frame, even off
          screen. */}
      <View style={styles.arc}>
        {isRefreshing ? (
          <Spinning period={800}>
            <Arc />
          </Spinning>
        ) : (
          <Arc />
        )}
      </View>
    </Animated.View>
  );
}

const Arc = () => (
  <Svg width={44} height={44}>
    <Circle
      cx={22}
      cy={22}
      r={RADIUS}
      fill="none"
      stroke="hsla(222, 90%, 58%, 1)"
      strokeWidth={2}
      strokeLinecap="round"
      strokeDasharray={`${QUARTER} ${3 * QUARTER}`}
    />
  </Svg>
);

const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: SPINNER_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disc: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: 'white',
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.15)',
  },
  icon: { width: 26, height: 26, borderRadius: 13 },
  arc: { position: 'absolute', width: 44, height: 44 },
});
