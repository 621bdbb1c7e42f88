import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LoadState } from '@/components/loading/LoadState';
import { NextPageState } from '@/components/loading/NextPageState';
import { useNextPage } from '@/components/loading/use-next-page';
import { FlashList } from '@/platform/scrolling/flash-list';
import type { useSavedArticles } from '@/services/query/favorites';
import { joinPages } from '@/services/query/paging';
import { ThemedText } from '@/ui/ThemedText';

import { ArticleCard } from './ArticleCard';
import { useArticleActions } from './use-article-actions';

type SavedArticles = ReturnType<typeof useSavedArticles>;

interface SavedArticleListProps {
  query: SavedArticles;
  emptyText: string;
}

export function SavedArticleList({ query, emptyText }: SavedArticleListProps) {
  const { bottom } = useSafeAreaInsets();
  const { openActions, ActionsHolder } = useArticleActions();
  const { data } = query;
  const loadMore = useNextPage(query);
  const articles = joinPages(
    data?.pages,
    ({ items }) => items,
    ({ id }) => id,
  );

  return (
    <View style={styles.area}>
      {!data ? (
        <LoadState query={query} />
      ) : articles.length === 0 ? (
        <ThemedText tone="text_third" style={styles.note}>
          {emptyText}
        </ThemedText>
      ) : (
        <FlashList
          data={articles}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => <ArticleCard article={item} onLongPress={openActions} />}
          // By default FlashList keeps visible rows in place, so a new first row would be hidden.
          maintainVisibleContentPosition={{ disabled: true }}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ paddingBottom: bottom + 16 }}
          onEndReachedThreshold={0.5}
          onEndReached={loadMore}
          ListFooterComponent={<NextPageState query={query} endText="没有更多数据了" />}
        />
      )}
      {ActionsHolder}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  note: { marginTop: 120, textAlign: 'center' },
});
