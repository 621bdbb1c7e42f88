import type { Ref } from 'react';
import {
  Pressable,
  type View,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

interface TouchableProps extends Omit<PressableProps, 'style'> {
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
  /** Opacity while pressed. */
  pressedOpacity?: number;
}

/** A `Pressable` that fades while pressed. */
export function Touchable({ style, pressedOpacity = 0.7, ...rest }: TouchableProps) {
  return (
    <Pressable {...rest} style={({ pressed }) => [style, pressed && { opacity: pressedOpacity }]} />
  );
}
