import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useColors } from '@/ui/theme';
import { Touchable } from '@/ui/Touchable';

import { useStackActions } from './stack-actions';

interface CardShellProps {
  /** "medium" has margins to the screen's edges and to other cards, "large" has none. */
  size?: 'medium' | 'large';
  /** Only for large cards. Without it, the content determines the height. */
  cardHeight?: number;
  onPress?: () => void;
  /** `x` and `y` are relative to the window. */
  onLongPress?: (touch: { x: number; y: number }) => void;
  children: ReactNode;
}

/** The common frame of all article cards. */
export function CardShell({
  size = 'medium',
  cardHeight,
  onPress,
  onLongPress,
  children,
}: CardShellProps) {
  const { bg_container: backgroundColor } = useColors();
  const shape = styles[size];
  const stackActions = useStackActions();
  return (
    <View style={[styles.frame, shape, size === 'medium' && styles.apart]}>
      <Touchable
        accessibilityRole={onPress && 'link'}
        {...stackActions}
        disabled={!onPress && !onLongPress}
        pressedOpacity={1}
        // Don't highlight the card when a swipe starts.
        unstable_pressDelay={100}
        onPress={onPress}
        onLongPress={
          onLongPress &&
          (({ nativeEvent }) => onLongPress({ x: nativeEvent.pageX, y: nativeEvent.pageY }))
        }
        style={[
          styles.surface,
          shape,
          { backgroundColor },
          size === 'large' && { height: cardHeight },
        ]}
      >
        {({ pressed }) => (
          <View style={[size === 'large' && styles.filling, pressed && styles.pressed]}>
            {children}
          </View>
        )}
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { boxShadow: '0 2px 10px rgba(0, 0, 0, 0.08)' },
  apart: { marginHorizontal: 12, marginVertical: 8 },
  medium: { borderRadius: 20 },
  large: { borderRadius: 16 },
  surface: { overflow: 'hidden' },
  filling: { flex: 1 },
  pressed: { opacity: 0.85 },
});
