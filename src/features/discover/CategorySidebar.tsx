import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import type { ChannelCategory } from '@/services/api/types/channels';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface CategorySidebarProps {
  categories: ChannelCategory[];
  selectedCategory: number;
  onSelectCategory: (category: number) => void;
}

export function CategorySidebar(props: CategorySidebarProps) {
  const { categories, selectedCategory, onSelectCategory } = props;
  const colors = useColors();
  const { capture } = useAnalytics();
  return (
    <View style={[styles.column, { backgroundColor: colors.color_gray_3 }]}>
      <ScrollView role="tablist" showsVerticalScrollIndicator={false}>
        {categories.map(({ category, name }) => {
          const isSelected = category === selectedCategory;
          return (
            <Pressable
              key={category}
              role="tab"
              aria-selected={isSelected}
              onPress={() => {
                capture('discover_category_clicked', { category_name: name });
                onSelectCategory(category);
              }}
              style={[styles.entry, isSelected && { backgroundColor: colors.brand_color_5 }]}
            >
              <ThemedText tone={isSelected ? 'text_white' : 'text_first'} style={styles.name}>
                {name}
              </ThemedText>
            </Pressable>
          );
        })}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { width: 83, borderTopRightRadius: 12, borderBottomRightRadius: 12, overflow: 'hidden' },
  entry: { paddingHorizontal: 12, paddingVertical: 14 },
  name: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
