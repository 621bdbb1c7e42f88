import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NextPageState } from '@/components/loading/NextPageState';
import { useNextPage } from '@/components/loading/use-next-page';
import { FlashList } from '@/platform/scrolling/flash-list';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { useSearchInfinite } from '@/services/query/search';
import { useColors } from '@/ui/theme';

import { NothingFound } from './NothingFound';
import { ResultRow } from './ResultRow';
import type { Result } from './results';

interface SingleTypeResultsProps {
  query: ReturnType<typeof useSearchInfinite>;
  results: Result[];
  keyword: string;
  onToggle: (channel: SubscriptionChannel) => Promise<void>;
}

/** All results of one kind, loaded page by page. */
export function SingleTypeResults({ query, results, keyword, onToggle }: SingleTypeResultsProps) {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const loadMore = useNextPage(query);
  const last = results.length - 1;
  return (
    <FlashList
      data={results}
      extraData={keyword}
      keyExtractor={({ id }) => id}
      renderItem={({ item, index }) => (
        <ResultRow
          result={item}
          keyword={keyword}
          onToggle={onToggle}
          style={[
            styles.row,
            { backgroundColor: colors.bg_container },
            index === 0 && styles.first,
            index === last && styles.last,
          ]}
        />
      )}
      ListEmptyComponent={<NothingFound />}
      ListFooterComponent={
        results.length > 0 ? <NextPageState query={query} endText="已展示全部搜索结果" /> : null
      }
      onEndReached={loadMore}
      onEndReachedThreshold={0.5}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingHorizontal: 16, paddingTop: 8, paddingBottom: bottom + 16 }}
    />
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: 12, paddingVertical: 10 },
  first: { borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  last: { borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
});
