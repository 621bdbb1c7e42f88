import { ActivityIndicator, Pressable } from 'react-native';

import { type ColorToken, FontWeights } from './colors';
import { useAccent, useColors } from './theme';
import { ThemedText } from './ThemedText';

interface HeaderActionProps {
  label: string;
  tone?: ColorToken;
  busy?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/** A text button at the right of a screen's header, such as "保存". */
export function HeaderAction({
  label,
  tone,
  busy = false,
  disabled = false,
  onPress,
}: HeaderActionProps) {
  const colors = useColors();
  const accent = useAccent();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={busy}
      disabled={busy || disabled}
      hitSlop={10}
      onPress={onPress}
      style={({ pressed }) => ({ opacity: pressed ? 0.7 : 1 })}
    >
      {busy ? (
        <ActivityIndicator size="small" color={colors.brand_color_6} />
      ) : (
        <ThemedText tone={disabled ? 'text_third' : (tone ?? accent)} style={FontWeights.medium}>
          {label}
        </ThemedText>
      )}
    </Pressable>
  );
}
