import { LinearGradient } from 'expo-linear-gradient';
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface PillButtonProps {
  label: string;
  disabled?: boolean;
  /** Shows a spinner in place of the label and takes no presses. */
  busy?: boolean;
  onPress: () => void;
}

export function PillButton({ label, disabled = false, busy = false, onPress }: PillButtonProps) {
  const colors = useColors();
  const fill = disabled
    ? ([colors.color_gray_3, colors.color_gray_3] as const)
    : ([colors.brand_color_5, colors.brand_color_6] as const);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled || busy}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <LinearGradient colors={fill} start={LEFT} end={RIGHT} style={styles.fill}>
        {busy ? (
          <ActivityIndicator size="small" color="#fff" />
        ) : (
          <ThemedText style={[styles.label, { color: disabled ? colors.text_third : '#fff' }]}>
            {label}
          </ThemedText>
        )}
      </LinearGradient>
    </Pressable>
  );
}

const LEFT = { x: 0, y: 0.5 };
const RIGHT = { x: 1, y: 0.5 };

const styles = StyleSheet.create({
  button: { height: 48, borderRadius: 24, overflow: 'hidden' },
  pressed: { opacity: 0.85 },
  fill: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  label: { ...FontWeights.semibold },
});
