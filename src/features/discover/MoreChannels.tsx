import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import type { ChannelCategory } from '@/services/api/types/channels';
import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { CategoryChannels } from './CategoryChannels';
import { CategorySidebar } from './CategorySidebar';
import { NoChannels } from './NoChannels';

/** Lists the channels of the category that is selected in the sidebar. */
export function MoreChannels({ categories }: { categories: ChannelCategory[] }) {
  const [chosen, setChosen] = useState({ category: 0, subcategory: 0 });
  /** Scroll offset of each category's list. Only the selected category's list is mounted. */
  const [scrollOffsets] = useState(() => new Map<number, number>());
  const selected = categories.find(({ category }) => category === chosen.category) ?? categories[0];
  const subcategories = selected?.sub_category ?? [];
  const subcategory =
    subcategories.find(({ category }) => category === chosen.subcategory) ?? subcategories[0];
  const shownCategory = subcategory ?? selected;

  return (
    <View style={styles.pane}>
      <CategorySidebar
        categories={categories}
        selectedCategory={selected?.category ?? 0}
        onSelectCategory={(category) => {
          if (category !== selected?.category) setChosen({ category, subcategory: 0 });
        }}
      />
      <View style={styles.area}>
        {selected && subcategory && (
          <SubcategoryTabs
            subcategories={subcategories}
            selected={subcategory.category}
            onSelect={(next) => setChosen({ category: selected.category, subcategory: next })}
          />
        )}
        {selected && shownCategory ? (
          <CategoryChannels
            key={shownCategory.category}
            category={shownCategory.category}
            collectionName={String(selected.category)}
            isSubcategory={subcategories.length > 0}
            scrollOffsets={scrollOffsets}
          />
        ) : (
          <NoChannels />
        )}
      </View>
    </View>
  );
}

interface SubcategoryTabsProps {
  subcategories: ChannelCategory[];
  selected: number;
  onSelect: (category: number) => void;
}

function SubcategoryTabs({ subcategories, selected, onSelect }: SubcategoryTabsProps) {
  const colors = useColors();
  return (
    <ScrollView
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      style={styles.tabs}
      contentContainerStyle={styles.tabRow}
    >
      {subcategories.map(({ category, name }) => {
        const isSelected = category === selected;
        return (
          <Pressable
            key={category}
            role="tab"
            aria-selected={isSelected}
            hitSlop={{ top: 10, bottom: 10 }}
            onPress={() => onSelect(category)}
            style={[
              styles.tab,
              { backgroundColor: colors[isSelected ? 'brand_color_5' : 'color_gray_2'] },
            ]}
          >
            <ThemedText
              tone={isSelected ? 'text_white' : 'text_second'}
              style={[styles.name, isSelected && FontWeights.semibold]}
            >
              {name}
            </ThemedText>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  pane: { flex: 1, flexDirection: 'row' },
  area: { flex: 1 },
  tabs: { flexGrow: 0, flexShrink: 0 },
  tabRow: { gap: 8, paddingHorizontal: 12, paddingVertical: 12 },
  tab: { paddingHorizontal: 10, paddingVertical: 4, borderRadius: 8 },
  name: { fontSize: 12, lineHeight: 18 },
});
