import { StyleSheet, View } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedSwitch } from '@/ui/ThemedSwitch';
import { ThemedText } from '@/ui/ThemedText';

interface SettingsSwitchItemProps {
  label: string;
  description?: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
}

export function SettingsSwitchItem({
  label,
  description,
  value,
  onValueChange,
}: SettingsSwitchItemProps) {
  const colors = useColors();
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <ThemedText style={styles.label}>{label}</ThemedText>
        {!!description && (
          <ThemedText style={[styles.description, { color: colors.text_second }]}>
            {description}
          </ThemedText>
        )}
      </View>
      <ThemedSwitch accessibilityLabel={label} value={value} onValueChange={onValueChange} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    paddingVertical: 10,
  },
  texts: { flex: 1, gap: 4, marginRight: 12 },
  label: { fontWeight: '700' },
  description: { fontSize: 13, lineHeight: 18 },
});
