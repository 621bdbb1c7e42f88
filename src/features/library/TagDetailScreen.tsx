import { StyleSheet } from 'react-native';

import { useRefetchOnReturn } from '@/components/loading/use-refetch-on-return';
import { useRouteParams } from '@/platform/navigation/route-params';
import { useSavedArticles } from '@/services/query/favorites';
import { FontWeights } from '@/ui/colors';
import { useAccent } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import { LibraryHeader } from './LibraryHeader';
import { SavedArticleList } from './SavedArticleList';
import { SavedCount } from './SavedCount';

export function TagDetailScreen() {
  const accent = useAccent();
  const { tagId, tagName } = useRouteParams<'tagId' | 'tagName'>();
  const query = useSavedArticles({ tagId: tagId || undefined });
  useRefetchOnReturn(query.refetch, { atFirst: true });

  return (
    <ThemedView style={styles.screen}>
      <LibraryHeader title={tagName || '标签'} />
      <SavedCount query={query}>
        {(total) => (
          <ThemedText style={styles.line}>
            {'共 '}
            <ThemedText tone={accent} style={styles.line}>
              {total}
            </ThemedText>
            {' 篇文章'}
          </ThemedText>
        )}
      </SavedCount>
      <SavedArticleList query={query} emptyText="暂无文章" />
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  line: { ...FontWeights.semibold, fontSize: 14, lineHeight: 20 },
});
