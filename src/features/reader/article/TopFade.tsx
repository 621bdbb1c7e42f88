import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { hexToRgba } from '@/ui/format/color';

import { TOP_FADE_HEIGHT, useTopBarHeight } from './use-header-top-inset';

/** Scroll offsets between which the band fades in, while the text reaches the top buttons. */
const BAND_FADE_RANGE = [40, 110];

interface TopFadeProps {
  color: string;
  scrollY: SharedValue<number>;
}

/**
 * The cover's colour behind the top buttons: a gradient over the cover, an opaque band over text.
 */
export function TopFade({ color, scrollY }: TopFadeProps) {
  const height = useTopBarHeight();
  const solid = hexToRgba(color) ?? '#000000';
  const clear = hexToRgba(color, 0) ?? 'transparent';
  const bandStyle = useAnimatedStyle(() => ({
    opacity: interpolate(scrollY.get(), BAND_FADE_RANGE, [0, 1], 'clamp'),
  }));
  return (
    // This View has `pointerEvents: 'none'`, so that the gradients don't block touches.
    <View style={[styles.fade, { height }]}>
      <LinearGradient colors={[solid, clear]} style={StyleSheet.absoluteFill} />
      <Animated.View style={[StyleSheet.absoluteFill, bandStyle]}>
        <LinearGradient
          colors={[solid, solid, clear]}
          locations={[0, 1 - TOP_FADE_HEIGHT / height, 1]}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  fade: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
});
