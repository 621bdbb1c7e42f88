import { StyleSheet, View } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { SearchEmptyIcon } from './icons';

export function NothingFound() {
  const colors = useColors();
  return (
    <View style={styles.area}>
      <SearchEmptyIcon size={67} color={colors.text_third} />
      <ThemedText tone="text_second" style={styles.text}>
        暂未搜索到内容，请试试其他关键词吧
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { height: 400, alignItems: 'center', justifyContent: 'center', gap: 16 },
  text: { fontSize: 14, lineHeight: 20 },
});
