import { StyleSheet } from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { Touchable } from '@/ui/Touchable';

interface MoreButtonProps {
  label: string;
  onPress: () => void;
}

/** The three dots at the end of a row. */
export function MoreButton({ label, onPress }: MoreButtonProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={styles.button}
      pressedOpacity={0.5}
    >
      <IconSymbol name="ellipsis" size={20} color={colors.text_third} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { paddingHorizontal: 12, paddingVertical: 16 },
});
