import { useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { stripTap } from '@/ui/DoubleTapGuard';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

const INSET = 18;

interface GroupChipsProps {
  names: string[];
  /** Index of the selected group. Two groups may have the same name. */
  current: number;
  onChange: (groupIndex: number) => void;
}

/** Selects one of a brief's groups. */
export function GroupChips({ names, current, onChange }: GroupChipsProps) {
  const colors = useColors();
  const scroller = useRef<ScrollView>(null);
  const chipOffsets = useRef<number[]>([]);
  const showCurrent = useEffectEvent(() => {
    const offset = chipOffsets.current[current];
    if (offset !== undefined) scroller.current?.scrollTo({ x: Math.max(0, offset - INSET) });
  });
  useEffect(() => showCurrent(), [current]);

  if (names.length < 2) return null;
  return (
    <ScrollView
      ref={scroller}
      horizontal
      showsHorizontalScrollIndicator={false}
      role="tablist"
      style={styles.row}
      contentContainerStyle={styles.chips}
    >
      {names.map((name, index) => {
        const isCurrent = index === current;
        return (
          <Touchable
            key={index}
            role="tab"
            aria-selected={isCurrent}
            hitSlop={HIT_SLOP}
            onPress={stripTap(index, () => onChange(index))}
            onLayout={({ nativeEvent }) => {
              chipOffsets.current[index] = nativeEvent.layout.x;
            }}
            style={[
              styles.chip,
              {
                backgroundColor: isCurrent ? colors.brand_color_5 : colors.bg_container,
                borderColor: isCurrent ? colors.brand_color_5 : colors.border_secondary,
              },
            ]}
          >
            <ThemedText
              tone={isCurrent ? 'text_white' : 'text_second'}
              style={[styles.label, isCurrent && styles.currentLabel]}
            >
              {name}
            </ThemedText>
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

const HIT_SLOP = { top: 6, bottom: 6, left: 3, right: 3 };

const styles = StyleSheet.create({
  row: { flexGrow: 0 },
  chips: { gap: 7, paddingHorizontal: INSET, paddingVertical: 10 },
  chip: { paddingVertical: 5, paddingHorizontal: 14, borderWidth: 1, borderRadius: 100 },
  label: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  currentLabel: { fontWeight: '800' },
});
