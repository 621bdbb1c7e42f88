import type { Ref } from 'react';
import { StyleSheet, type View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors, useTheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

export const MORE_BAR_HEIGHT = 44;

interface MoreContentButtonProps {
  ref?: Ref<View>;
  /** The page's list is scrolled to its end. Dragging further turns the page. */
  isAtBottom: boolean;
  /** Moves the button up, because the page moves down for the refresh spinner. */
  lift: SharedValue<number>;
  onPress: () => void;
}

export function MoreContentButton({ ref, isAtBottom, lift, onPress }: MoreContentButtonProps) {
  const colors = useColors();
  const { colorScheme } = useTheme();
  const backgroundColor =
    colorScheme === 'dark' ? 'rgba(0, 0, 0, 0.85)' : 'rgba(255, 255, 255, 0.85)';
  const liftedStyle = useAnimatedStyle(() => ({ transform: [{ translateY: -lift.get() }] }));
  return (
    <Animated.View
      ref={ref}
      collapsable={false}
      style={[styles.bar, { backgroundColor }, liftedStyle]}
    >
      <Touchable accessibilityRole="button" onPress={onPress} style={styles.button}>
        <IconSymbol name="chevron.down" size={18} color={colors.text_second} />
        <ThemedText tone="text_second" style={styles.text}>
          {isAtBottom ? '继续滑动或点击此处，查看更多推荐' : '点此查看更多内容推荐'}
        </ThemedText>
      </Touchable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  bar: { position: 'absolute', bottom: 0, left: 0, right: 0, height: MORE_BAR_HEIGHT },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
  },
  text: { fontSize: 13, lineHeight: 20 },
});
