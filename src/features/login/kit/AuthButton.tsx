import { Pressable, StyleSheet } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface AuthButtonProps {
  title: string;
  onPress: () => void;
  disabled?: boolean;
  loading?: boolean;
  loadingText?: string;
  color?: string;
}

export function AuthButton({
  title,
  onPress,
  disabled = false,
  loading = false,
  loadingText = '加载中...',
  color,
}: AuthButtonProps) {
  const colors = useColors();
  const inert = disabled || loading;
  const backgroundColor = inert ? colors.brand_color_3 : (color ?? colors.brand_color_5);
  return (
    <Pressable
      role="button"
      disabled={inert}
      onPress={onPress}
      style={({ pressed }) => [styles.pill, { backgroundColor }, pressed && styles.pressed]}
    >
      <ThemedText style={[styles.label, { color: colors.text_white }]}>
        {loading ? loadingText : title}
      </ThemedText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: { alignItems: 'center', paddingVertical: 13, borderRadius: 100 },
  pressed: { opacity: 0.8 },
  label: { fontWeight: '700' },
});
