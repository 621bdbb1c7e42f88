import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { SearchResultPage } from '@/services/api/types/search';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { NothingFound } from './NothingFound';
import { ResultRow } from './ResultRow';
import { type ResultKind, resultsOf } from './results';

const RESULTS_PER_KIND = 3;
const SECTIONS: [ResultKind, string][] = [
  ['channel', '频道'],
  ['topic', '专题'],
  ['article', '文章'],
];

interface AllResultsProps {
  page: SearchResultPage;
  keyword: string;
  onToggle: (channel: SubscriptionChannel) => Promise<void>;
  onMore: (kind: ResultKind) => void;
}

/** The first results of each kind. */
export function AllResults({ page, keyword, onToggle, onMore }: AllResultsProps) {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const sections = SECTIONS.map(([kind, label]) => ({
    kind,
    label,
    results: resultsOf(kind, [page]).slice(0, RESULTS_PER_KIND),
  })).filter(({ results }) => results.length > 0);

  return (
    <ScrollView
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingBottom: bottom + 16 }}
    >
      {sections.length === 0 && <NothingFound />}
      {sections.map(({ kind, label, results }) => (
        <View key={kind} style={[styles.section, { backgroundColor: colors.bg_container }]}>
          <ThemedText style={styles.title}>{label}</ThemedText>
          {results.map((result) => (
            <ResultRow
              key={result.id}
              result={result}
              keyword={keyword}
              onToggle={onToggle}
              style={styles.row}
            />
          ))}
          <Touchable
            accessibilityRole="button"
            onPress={() => onMore(kind)}
            style={[styles.more, { borderColor: colors.border_secondary }]}
          >
            <IconSymbol name="magnifyingglass" size={16} color={colors.text_second} />
            <ThemedText tone="text_second" style={styles.moreText}>
              {`去「${label}」搜索更多`}
            </ThemedText>
            <IconSymbol name="chevron.right" size={16} color={colors.text_third} />
          </Touchable>
        </View>
      ))}
      {sections.length > 0 && (
        <ThemedText tone="text_second" style={styles.end}>
          已展示全部搜索结果
        </ThemedText>
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  section: { marginHorizontal: 16, marginTop: 12, borderRadius: 12 },
  title: { ...FontWeights.semibold, paddingHorizontal: 12, paddingTop: 12 },
  row: { paddingHorizontal: 12, paddingVertical: 10 },
  more: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 44,
    marginHorizontal: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  moreText: { flex: 1, fontSize: 13, lineHeight: 20 },
  end: { paddingVertical: 16, fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
