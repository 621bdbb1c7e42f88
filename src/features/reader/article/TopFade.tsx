import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { hexToRgba } from '@/ui/format/color';

import { TOP_FADE, useTopBarHeight } from './use-header-top-inset';

/** Where the scrolled text comes up to the buttons, and where they are to stand on plain colour. */
const COVERING = [40, 110];

interface TopFadeProps {
  color: string;
  scrollY: SharedValue<number>;
}

/** The cover's colour behind the top buttons: a veil over the cover, and a band over the text. */
export function TopFade({ color, scrollY }: TopFadeProps) {
  const height = useTopBarHeight();
  const solid = hexToRgba(color) ?? '#000000';
  const clear = hexToRgba(color, 0) ?? 'transparent';
  const band = useAnimatedStyle(() => ({
    opacity: interpolate(scrollY.get(), COVERING, [0, 1], 'clamp'),
  }));
  return (
    // A gradient itself would keep touches from what lies beneath it, whatever its style says.
    <View style={[styles.fade, { height }]}>
      <LinearGradient colors={[solid, clear]} style={StyleSheet.absoluteFill} />
      <Animated.View style={[StyleSheet.absoluteFill, band]}>
        <LinearGradient
          colors={[solid, solid, clear]}
          locations={[0, 1 - TOP_FADE / height, 1]}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  fade: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
});
