import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { announce } from './announce';
import { IconSymbol } from './IconSymbol';
import { useColors } from './theme';
import { ThemedText } from './ThemedText';
import { useBannerMotion } from './use-banner-motion';

interface BannerProps {
  visible: boolean;
  text: string;
  /** Distance from the bottom edge, in addition to the safe-area inset. */
  bottomOffset: number;
  /** Called after the exit animation. */
  onHidden: () => void;
  /** Buttons at the right end. Without children the banner lets touches through. */
  children?: ReactNode;
}

/** A short confirmation near the bottom edge of the screen. */
export function Banner({ visible, text, bottomOffset, onHidden, children }: BannerProps) {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  useEffect(() => {
    if (visible) announce(text);
  }, [visible, text]);
  const motion = useBannerMotion(visible, onHidden);
  return (
    <Animated.View
      style={[
        styles.container,
        { bottom: bottomOffset + bottom, pointerEvents: children ? 'box-none' : 'none' },
        motion,
      ]}
    >
      <View role="status" style={[styles.row, { backgroundColor: colors.color_gray_10 }]}>
        <View style={styles.message}>
          <IconSymbol name="checkmark.circle.fill" size={20} color={colors.bg_container} />
          <ThemedText tone="bg_container" style={styles.text}>
            {text}
          </ThemedText>
        </View>
        {children}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  container: { position: 'absolute', left: 16, right: 16 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 12,
  },
  message: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flexShrink: 1, fontWeight: '700' },
});
