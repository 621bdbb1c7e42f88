import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface ProfileSettingsRowProps {
  label: string;
  value?: string;
  showArrow?: boolean;
  onPress?: () => void;
  isLast?: boolean;
  /** Rendered before the value. */
  children?: ReactNode;
}

export function ProfileSettingsRow({
  label,
  value,
  showArrow = true,
  onPress,
  isLast = false,
  children,
}: ProfileSettingsRowProps) {
  const colors = useColors();
  const content = (
    <>
      <ThemedText style={styles.label}>{label}</ThemedText>
      <View style={styles.right}>
        {children}
        {!!value && (
          <ThemedText numberOfLines={1} style={styles.value}>
            {value}
          </ThemedText>
        )}
        {showArrow && <IconSymbol name="chevron.right" size={16} color={colors.text_disable} />}
      </View>
    </>
  );
  const line = !isLast && { borderBottomWidth: 1, borderBottomColor: colors.border_primary };
  if (!onPress) return <View style={[styles.row, line]}>{content}</View>;
  return (
    <Touchable accessibilityRole="button" onPress={onPress} style={[styles.row, line]}>
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  label: { fontSize: 17, fontWeight: '600' },
  right: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 4,
  },
  value: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
