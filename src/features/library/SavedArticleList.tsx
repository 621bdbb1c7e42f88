import { FlashList } from '@shopify/flash-list';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LoadFailed } from '@/components/LoadFailed';
import { LoadState } from '@/components/LoadState';
import type { useSavedArticles } from '@/services/query/favorites';
import { useColors } from '@/ui/theme';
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
  const { data, hasNextPage, isFetchingNextPage, fetchNextPage } = query;
  const articles = data?.pages.flatMap(({ items }) => items) ?? [];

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
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ paddingBottom: bottom + 16 }}
          onEndReachedThreshold={0.5}
          onEndReached={() => {
            if (hasNextPage && !isFetchingNextPage) void fetchNextPage();
          }}
          ListFooterComponent={<Footer query={query} />}
        />
      )}
      {ActionsHolder}
    </View>
  );
}

function Footer({ query }: { query: SavedArticles }) {
  const colors = useColors();
  const { hasNextPage, isFetchingNextPage, isFetchNextPageError, fetchNextPage } = query;
  if (isFetchingNextPage) {
    return <ActivityIndicator size="small" color={colors.brand_color_6} style={styles.more} />;
  }
  if (isFetchNextPageError) return <LoadFailed onRetry={fetchNextPage} />;
  if (hasNextPage) return null;
  return (
    <ThemedText tone="text_third" style={styles.end}>
      没有更多数据了
    </ThemedText>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  note: { marginTop: 120, textAlign: 'center' },
  more: { paddingVertical: 12 },
  end: { paddingVertical: 12, fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
