import { StyleSheet, View } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

export function SourceNotFound() {
  const colors = useColors();
  return (
    <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
      <ThemedText style={FontWeights.semibold}>🤔 没找到想找的信源？</ThemedText>
      <ThemedText tone="text_second" style={styles.text}>
        可以尝试输入rss链接或微信公众号文章链接快捷添加频道哦～
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6, padding: 16, borderRadius: 12 },
  text: { fontSize: 14, lineHeight: 20 },
});
