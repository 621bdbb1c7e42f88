import { ScrollView, StyleSheet, View } from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import type { WebLocateSource } from './web-locate-sources';

export interface LocateSourceListProps {
  sources: WebLocateSource[];
  onSelect: (source: WebLocateSource) => void;
  paddingBottom?: number;
  paddingHorizontal?: number;
}

export function LocateSourceList({
  sources,
  onSelect,
  paddingBottom = 8,
  paddingHorizontal = 8,
}: LocateSourceListProps) {
  return (
    <ScrollView
      style={styles.fill}
      contentContainerStyle={[styles.list, { paddingBottom, paddingHorizontal }]}
    >
      {sources.map((source, index) => (
        <SourceCard
          key={`${source.entryId} ${index}`}
          source={source}
          number={index + 1}
          onPress={() => onSelect(source)}
        />
      ))}
    </ScrollView>
  );
}

interface SourceCardProps {
  source: WebLocateSource;
  number: number;
  onPress: () => void;
}

function SourceCard({ source, number, onPress }: SourceCardProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      onPress={onPress}
      style={[styles.card, { borderColor: colors.border_secondary }]}
      pressedOpacity={0.6}
    >
      {source.preview !== '' && (
        <View style={[styles.preview, { backgroundColor: colors.bg_default }]}>
          <ThemedText numberOfLines={2}>{source.preview}</ThemedText>
        </View>
      )}
      <View style={styles.info}>
        <ThemedText numberOfLines={1} style={[styles.small, styles.bold, styles.fill]}>
          {source.title || `文档 ${number}`}
        </ThemedText>
        {source.groupCount > 0 && (
          <ThemedText style={[styles.small, styles.bold]}>{source.groupCount}</ThemedText>
        )}
        <IconSymbol name="chevron.right" size={16} color={colors.text_third} />
      </View>
      {source.sourceName !== '' && (
        <ThemedText numberOfLines={1} tone="text_disable" style={styles.small}>
          来自：{source.sourceName}
        </ThemedText>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  list: { gap: 12, paddingTop: 8 },
  card: { gap: 8, padding: 12, borderWidth: 1, borderRadius: 12 },
  preview: { padding: 8, borderRadius: 8 },
  info: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  small: { fontSize: 12, lineHeight: 18 },
  bold: { fontWeight: '600' },
});
