import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface ShareActionProps {
  label: string;
  icon: ReactNode;
  disabled?: boolean;
  onPress: () => void;
}

/** A button in a row of share options. */
export function ShareAction({ label, icon, disabled = false, onPress }: ShareActionProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      disabled={disabled}
      onPress={onPress}
      style={[styles.action, disabled && styles.disabled]}
    >
      <View style={[styles.disc, { backgroundColor: colors.color_gray_3 }]}>{icon}</View>
      <ThemedText tone="text_second" style={styles.label}>
        {label}
      </ThemedText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  action: { flex: 1, alignItems: 'center', gap: 8 },
  disabled: { opacity: 0.5 },
  disc: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
  },
  label: { fontSize: 12, lineHeight: 18 },
});
