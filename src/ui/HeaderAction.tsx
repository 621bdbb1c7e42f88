import { ActivityIndicator, Pressable } from 'react-native';

import { FontWeights, type ColorToken } from './colors';
import { useColors } from './theme';
import { ThemedText } from './ThemedText';

interface HeaderActionProps {
  label: string;
  onPress: () => void;
  disabled: boolean;
  busy: boolean;
  tone?: ColorToken;
}

/** What ends a form, at the right end of its screen's header. */
export function HeaderAction({
  label,
  onPress,
  disabled,
  busy,
  tone = 'text_first',
}: HeaderActionProps) {
  const colors = useColors();
  if (busy) return <ActivityIndicator size="small" color={colors.brand_color_6} />;
  return (
    <Pressable accessibilityRole="button" disabled={disabled} hitSlop={8} onPress={onPress}>
      <ThemedText tone={disabled ? 'text_third' : tone} style={FontWeights.medium}>
        {label}
      </ThemedText>
    </Pressable>
  );
}
