import { useRouter } from 'expo-router';
import { Pressable, StyleSheet } from 'react-native';

import { useRefetchOnReturn } from '@/components/loading/use-refetch-on-return';
import { useSavedArticles } from '@/services/query/favorites';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import { LibraryHeader } from './LibraryHeader';
import { SavedArticleList } from './SavedArticleList';
import { SavedCount } from './SavedCount';

export function SavedArticlesScreen() {
  const router = useRouter();
  const colors = useColors();
  const query = useSavedArticles();
  useRefetchOnReturn(query.refetch);

  return (
    <ThemedView style={styles.screen}>
      <LibraryHeader
        title="文章"
        rightElement={
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="搜索"
            hitSlop={8}
            onPress={() =>
              router.push({ pathname: '/library-search', params: { tab: 'favorites' } })
            }
          >
            <IconSymbol name="magnifyingglass" size={24} color={colors.text_second} />
          </Pressable>
        }
      />
      <SavedCount query={query}>
        {(total) => (
          <>
            {'已保存 '}
            <ThemedText style={styles.count}>{total}</ThemedText>
            {' 篇文章'}
          </>
        )}
      </SavedCount>
      <SavedArticleList query={query} emptyText="暂无收藏文章" />
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  count: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
