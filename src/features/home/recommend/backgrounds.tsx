import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import type { ColorScheme } from '@/ui/colors';

// Backgrounds of cards without an image.

const PAPER = {
  light: { sky: ['#F4F1FA', '#E9F1FC', '#D5E6FB'], waves: ['#BFD8F8', '#A9CBF6', '#94BDF3'] },
  dark: { sky: ['#26262E', '#232B3B', '#1F3150'], waves: ['#2B466F', '#294D80', '#275490'] },
} as const;

/** Light or dark paper, with waves at the bottom. */
export function PaperBackground({ scheme }: { scheme: ColorScheme }) {
  const { sky, waves } = PAPER[scheme];
  return (
    <View style={styles.ground}>
      <LinearGradient colors={sky} style={StyleSheet.absoluteFill} />
      <Svg
        width="100%"
        height="46%"
        viewBox="0 0 376 300"
        preserveAspectRatio="none"
        opacity={0.35}
        style={styles.foot}
      >
        <Path d="M0 96c70-50 130-50 196-14s122 34 180-12v230H0Z" fill={waves[0]} />
        <Path d="M0 170c62-34 118-30 182 0s130 28 194-8v138H0Z" fill={waves[1]} />
        <Path d="M0 236c70-26 120-16 188 2s122 14 188-12v74H0Z" fill={waves[2]} />
      </Svg>
    </View>
  );
}

/** A night sky with the moon. */
export const NightBackground = () => (
  <View style={styles.ground}>
    <LinearGradient colors={['#16233F', '#223A63', '#2C3350']} style={StyleSheet.absoluteFill} />
    <Svg width="100%" height="40%" viewBox="0 0 376 260" preserveAspectRatio="xMaxYMin slice">
      <Circle cx={330} cy={36} r={70} fill="#F9DF80" opacity={0.1} />
      <Circle cx={330} cy={36} r={44} fill="#F9DF80" opacity={0.14} />
    </Svg>
  </View>
);

const styles = StyleSheet.create({
  ground: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  foot: { position: 'absolute', bottom: 0, left: 0, right: 0 },
});
