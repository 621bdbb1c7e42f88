import { Pressable, ScrollView, StyleSheet } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import type { Interest } from './interests';

interface InterestChipsProps {
  interests: Interest[];
  /** Null selects all interests. */
  current: number | null;
  onChange: (category: number | null) => void;
}

export function InterestChips({ interests, current, onChange }: InterestChipsProps) {
  const colors = useColors();
  const chips = [{ category: null, name: '全部' }, ...interests];
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
      contentContainerStyle={styles.row}
    >
      {chips.map(({ category, name }) => {
        const isCurrent = category === current;
        return (
          <Pressable
            key={category}
            role="tab"
            aria-selected={isCurrent}
            onPress={() => onChange(category)}
            {...spaceKeyProps(() => onChange(category))}
            style={[
              styles.chip,
              isCurrent
                ? { backgroundColor: colors.brand_color_5, borderColor: colors.brand_color_5 }
                : { backgroundColor: colors.bg_default, borderColor: colors.text_disable },
            ]}
          >
            <ThemedText tone={isCurrent ? 'text_white' : 'text_second'} style={styles.name}>
              {name}
            </ThemedText>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, marginTop: 12 },
  row: { gap: 8 },
  chip: {
    height: 30,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 15,
  },
  name: { fontSize: 14, lineHeight: 20 },
});
