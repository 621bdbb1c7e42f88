import { useRouter } from 'expo-router';
import type { StyleProp, ViewStyle } from 'react-native';

import { IconSymbol } from './IconSymbol';
import { useColors } from './theme';
import { Touchable } from './Touchable';

interface BackButtonProps {
  /** Replaces the default, which is `router.back()`. */
  onPress?: () => void;
  size?: number;
  color?: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function BackButton({ onPress, size = 24, color, disabled, style }: BackButtonProps) {
  const router = useRouter();
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel="返回"
      disabled={disabled}
      hitSlop={10}
      onPress={onPress ?? (() => router.back())}
      style={[style, disabled && { opacity: 0.4 }]}
    >
      <IconSymbol name="chevron.left" size={size} color={color ?? colors.text_second} />
    </Touchable>
  );
}
