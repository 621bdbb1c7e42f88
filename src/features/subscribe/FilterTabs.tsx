import { Pressable, StyleSheet, View } from 'react-native';

import type { ReadFilter } from '@/services/query/feed';
import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

const TABS: { key: ReadFilter; label: string }[] = [
  { key: 'all', label: '全部' },
  { key: 'unread', label: '未读' },
];

interface FilterTabsProps {
  activeFilter?: ReadFilter;
  onFilterChange: (filter: ReadFilter) => void;
}

/** Floats over the feeds and chooses between all articles and those not read yet. */
export function FilterTabs({ activeFilter, onFilterChange }: FilterTabsProps) {
  const colors = useColors();
  return (
    <View style={styles.bar}>
      <View style={[styles.capsule, { backgroundColor: colors.color_gray_3 }]}>
        {TABS.map(({ key, label }) => {
          const isActive = key === activeFilter;
          return (
            <Pressable
              key={key}
              accessibilityRole="tab"
              aria-selected={isActive}
              onPress={() => onFilterChange(key)}
              style={[
                styles.tab,
                isActive && [styles.raised, { backgroundColor: colors.bg_modal }],
              ]}
            >
              <ThemedText
                tone={isActive ? 'text_first' : 'text_second'}
                style={[styles.label, isActive && FontWeights.semibold]}
              >
                {label}
              </ThemedText>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    bottom: 8,
    left: 0,
    right: 0,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  capsule: {
    flexDirection: 'row',
    padding: 3,
    borderRadius: 18,
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.12)',
  },
  tab: { paddingHorizontal: 18, paddingVertical: 5, borderRadius: 15 },
  raised: { boxShadow: '0 1px 3px rgba(0, 0, 0, 0.12)' },
  label: { fontSize: 13, lineHeight: 20 },
});
