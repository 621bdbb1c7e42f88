import { Pressable, StyleSheet } from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';

interface MoreButtonProps {
  label: string;
  onPress: () => void;
}

/** The three dots at the end of a row. */
export function MoreButton({ label, onPress }: MoreButtonProps) {
  const colors = useColors();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <IconSymbol name="ellipsis" size={20} color={colors.text_third} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { paddingHorizontal: 12, paddingVertical: 16 },
  pressed: { opacity: 0.5 },
});
