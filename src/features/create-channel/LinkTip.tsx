import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface LinkTipProps {
  /** Colour of the dot before the title. */
  color: string;
  title: string;
  steps: string[];
}

/** Instructions for getting a link. A tap expands them. */
export function LinkTip({ color, title, steps }: LinkTipProps) {
  const colors = useColors();
  const [isOpen, setOpen] = useState(false);
  return (
    <Touchable
      accessibilityRole="button"
      aria-expanded={isOpen}
      onPress={() => setOpen(!isOpen)}
      style={[styles.box, { backgroundColor: colors.bg_container }]}
    >
      <View style={styles.row}>
        <View style={[styles.dot, { backgroundColor: color }]} />
        <ThemedText style={styles.title}>{title}</ThemedText>
        <IconSymbol
          name={isOpen ? 'chevron.down' : 'chevron.right'}
          size={20}
          color={colors.text_third}
        />
      </View>
      {isOpen &&
        steps.map((step, index) => (
          <View key={step} style={styles.row}>
            <ThemedText tone="text_second" style={[styles.step, styles.number]}>
              {`${index + 1}.`}
            </ThemedText>
            <ThemedText tone="text_second" style={[styles.step, styles.grow]}>
              {step}
            </ThemedText>
          </View>
        ))}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  box: { gap: 8, padding: 14, borderRadius: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  title: { ...FontWeights.medium, flex: 1, fontSize: 15, lineHeight: 22 },
  step: { fontSize: 13, lineHeight: 20 },
  number: { alignSelf: 'flex-start', width: 16 },
  grow: { flex: 1 },
});
