import { useEffect, type ReactNode } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

interface SpinningProps {
  /** Milliseconds for one full turn. */
  period: number;
  children: ReactNode;
}

/** Rotates its children continuously while mounted. */
export function Spinning({ period, children }: SpinningProps) {
  const angle = useSharedValue(0);
  useEffect(() => {
    angle.set(withRepeat(withTiming(360, { duration: period, easing: Easing.linear }), -1));
    return () => cancelAnimation(angle);
  }, [angle, period]);
  const style = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.get()}deg` }] }));
  return <Animated.View style={style}>{children}</Animated.View>;
}
