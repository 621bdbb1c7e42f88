import type { Ref } from 'react';
import {
  type AccessibilityActionEvent,
  type GestureResponderEvent,
  Pressable,
  type View,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { measureElement } from './measure-element';

interface TouchableProps extends Omit<PressableProps, 'style'> {
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
  /** Opacity while pressed. */
  pressedOpacity?: number;
  /** What a long press does, for screen readers. */
  longPressLabel?: string;
}

/** A `Pressable` that fades while pressed. Its long press also works with TalkBack. */
export function Touchable({
  style,
  pressedOpacity = 0.7,
  longPressLabel,
  ...rest
}: TouchableProps) {
  return (
    <Pressable
      {...rest}
      {...(rest.onLongPress && getLongPressAction(rest, longPressLabel))}
      style={({ pressed }) => [style, pressed && { opacity: pressedOpacity }]}
    />
  );
}

/**
 * Since Android 13, TalkBack turns "double tap and hold" into an accessibility action. It no longer
 * sends touches, so `Pressable` doesn't notice the long press.
 */
function getLongPressAction(
  { accessibilityActions = [], onAccessibilityAction, disabled, onLongPress }: PressableProps,
  label = '',
): PressableProps {
  return {
    accessibilityActions: [...accessibilityActions, { name: 'longpress', label }],
    onAccessibilityAction: (event: AccessibilityActionEvent) => {
      if (event.nativeEvent.actionName !== 'longpress') return onAccessibilityAction?.(event);
      if (disabled) return;
      measureElement(event.currentTarget, (x, y, width, height) => {
        const center = { pageX: x + width / 2, pageY: y + height / 2 };
        onLongPress?.({ nativeEvent: center } as GestureResponderEvent);
      });
    },
  };
}
