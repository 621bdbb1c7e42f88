import { Pressable, StyleSheet, View } from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { LocateSourceList } from './LocateSourceList';
import type { WebLocateSource } from './web-locate-sources';

interface MultiSourcePaneProps {
  sources: WebLocateSource[];
  onSelect: (source: WebLocateSource) => void;
  /** Whether `sources` are those of one outline point, not all sources of the article. */
  picking: boolean;
  onClose: () => void;
  topInset?: number;
}

/** Lists the sources of a multi-source article in the column beside it. */
export function MultiSourcePane({
  sources,
  onSelect,
  picking,
  onClose,
  topInset = 8,
}: MultiSourcePaneProps) {
  const colors = useColors();
  return (
    <View style={styles.fill}>
      <View style={[styles.heading, { paddingTop: topInset }]}>
        <ThemedText numberOfLines={1} style={styles.title}>
          {picking ? '查看原文出处' : `本文聚合自 ${sources.length} 篇原文`}
        </ThemedText>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={picking ? '返回来源列表' : '关闭原文对照栏'}
          hitSlop={12}
          onPress={onClose}
        >
          <IconSymbol name="xmark" size={20} color={colors.text_third} />
        </Pressable>
      </View>
      <ThemedText tone="text_third" style={styles.hint}>
        {picking
          ? '这个观点引用了以下原文，点击查看原文对应段落'
          : '点击左侧文章拆解的定位，查看每个观点的原文依据'}
      </ThemedText>
      <LocateSourceList
        sources={sources}
        onSelect={onSelect}
        paddingHorizontal={16}
        paddingBottom={24}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  title: { flex: 1, fontWeight: 'bold' },
  hint: { marginTop: 4, paddingHorizontal: 16, fontSize: 12, lineHeight: 18 },
});
