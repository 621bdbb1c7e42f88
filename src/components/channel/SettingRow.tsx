import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface SettingRowProps {
  label: string;
  hint?: string;
  icon?: ReactNode;
  busy?: boolean;
  disabled?: boolean;
  /** Centred red label, for actions such as unsubscribing. */
  danger?: boolean;
  onPress: () => void;
}

export function SettingRow({
  label,
  hint,
  icon,
  busy = false,
  disabled = false,
  danger = false,
  onPress,
}: SettingRowProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={busy}
      disabled={disabled}
      onPress={onPress}
      style={styles.row}
    >
      <View style={[styles.texts, danger && styles.centred]}>
        <ThemedText tone={danger ? 'error_color_5' : 'text_first'} style={styles.label}>
          {label}
        </ThemedText>
        {hint && (
          <ThemedText tone="text_third" style={styles.hint}>
            {hint}
          </ThemedText>
        )}
      </View>
      {busy ? <ActivityIndicator size="small" color={colors.brand_color_6} /> : icon}
    </Touchable>
  );
}

/** Groups related rows in one card. */
export function SettingCard({ children }: { children: ReactNode }) {
  const colors = useColors();
  return (
    <View style={[styles.card, { backgroundColor: colors.bg_toggle_active }]}>{children}</View>
  );
}

interface SettingActionProps {
  label: string;
  icon: IconSymbolName;
  disabled?: boolean;
  onPress: () => void;
}

/** A card with a single action. */
export function SettingAction({ icon, ...row }: SettingActionProps) {
  const colors = useColors();
  return (
    <SettingCard>
      <SettingRow {...row} icon={<IconSymbol name={icon} size={22} color={colors.text_second} />} />
    </SettingCard>
  );
}

export function SettingDivider() {
  const colors = useColors();
  return <View style={[styles.divider, { backgroundColor: colors.border_primary }]} />;
}

const styles = StyleSheet.create({
  card: { borderRadius: 12, overflow: 'hidden' },
  divider: { height: StyleSheet.hairlineWidth, marginHorizontal: 16 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  texts: { flex: 1, gap: 2 },
  centred: { alignItems: 'center' },
  label: { ...FontWeights.medium, fontSize: 15, lineHeight: 22 },
  hint: { fontSize: 12, lineHeight: 18 },
});
