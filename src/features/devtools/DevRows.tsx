import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

/** A card with a line between its rows. */
export function DevCard({ title, children }: { title?: string; children: ReactNode }) {
  const colors = useColors();
  return (
    <View>
      {title && (
        <ThemedText tone="text_third" style={styles.group}>
          {title}
        </ThemedText>
      )}
      <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
        {Children.toArray(children).map((row, index) => (
          <View key={index}>
            {index > 0 && (
              <View style={[styles.line, { backgroundColor: colors.border_primary }]} />
            )}
            {row}
          </View>
        ))}
      </View>
    </View>
  );
}

interface DevRowProps {
  label: string;
  value?: string;
  icon?: { name: IconSymbolName; color: string; size?: number };
  onPress?: () => void;
}

export function DevRow({ label, value, icon, onPress }: DevRowProps) {
  const content = (
    <>
      <ThemedText style={styles.label}>{label}</ThemedText>
      {value !== undefined && (
        <ThemedText tone="text_third" style={styles.value}>
          {value}
        </ThemedText>
      )}
      {icon && <IconSymbol size={16} {...icon} />}
    </>
  );
  if (!onPress) return <View style={styles.row}>{content}</View>;
  return (
    <Touchable accessibilityRole="button" onPress={onPress} style={styles.row}>
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  group: { marginTop: 20, marginBottom: 8, marginLeft: 4, fontSize: 13, lineHeight: 18 },
  card: { borderRadius: 8, overflow: 'hidden' },
  line: { height: StyleSheet.hairlineWidth, marginLeft: 16 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 52,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  label: { flexGrow: 1, flexShrink: 0, marginRight: 4, fontSize: 15, lineHeight: 22 },
  value: { flexShrink: 1, fontSize: 13, lineHeight: 18, textAlign: 'right' },
});
