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
  /** How much of it stays visible under the finger. */
  pressedOpacity?: number;
}

/** Whatever can be tapped and isn't a `Button`: it fades while a finger holds it. */
export function Touchable({ style, pressedOpacity = 0.7, ...rest }: TouchableProps) {
  return (
    <Pressable {...rest} style={({ pressed }) => [style, pressed && { opacity: pressedOpacity }]} />
  );
}
