import { Keyboard, Pressable, StyleSheet, View } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { type SearchTab, TABS } from './results';

interface SearchTabsProps {
  active: SearchTab;
  onChange: (tab: SearchTab) => void;
}

export function SearchTabs({ active, onChange }: SearchTabsProps) {
  const colors = useColors();
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={() => Keyboard.dismiss()}>
      <View role="tablist" style={styles.bar}>
        {TABS.map(([tab, label]) => {
          const isActive = tab === active;
          return (
            <Pressable
              key={tab}
              role="tab"
              aria-selected={isActive}
              hitSlop={{ left: 8, right: 8 }}
              onPress={() => {
                Keyboard.dismiss();
                onChange(tab);
              }}
              style={styles.tab}
            >
              <ThemedText
                tone={isActive ? 'text_first' : 'text_second'}
                style={[styles.label, isActive && FontWeights.semibold]}
              >
                {label}
              </ThemedText>
              {isActive && (
                <View style={[styles.mark, { backgroundColor: colors.brand_color_6 }]} />
              )}
            </Pressable>
          );
        })}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 28, paddingHorizontal: 16 },
  tab: { height: 44, justifyContent: 'center' },
  label: { fontSize: 15, lineHeight: 22 },
  mark: { position: 'absolute', left: 0, right: 0, bottom: 4, height: 2, borderRadius: 1 },
});
