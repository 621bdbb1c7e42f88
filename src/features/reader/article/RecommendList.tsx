import { LinearGradient } from 'expo-linear-gradient';
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { articleRoute } from '@/components/cards/open-article';
import type { FeedEntry } from '@/services/api/types/feed';
import { useReadMore } from '@/services/query/articles';
import { FontWeights } from '@/ui/colors';
import { withAlpha } from '@/ui/format/color';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import type { ArticleDataInfo } from './article-data';
import { RecommendItem } from './RecommendItem';

const MIN_ROWS = 3;
const LEFT = { x: 0, y: 0 };
const RIGHT = { x: 1, y: 0 };

export interface RecommendListProps {
  /** The article's id in the route. */
  entryId: string;
  currentItem: Pick<ArticleDataInfo, 'entryId'>;
  onHeightChange?: (height: number) => void;
}

/** Recommended articles, shown at the end of an article. */
export function RecommendList({ entryId, currentItem, onHeightChange }: RecommendListProps) {
  const router = useRouter();
  const { data: articles = [], isLoading } = useReadMore(entryId, currentItem.entryId === entryId);
  const open = (article: FeedEntry) =>
    router.push({ ...articleRoute(article, 'recommendations'), pathname: '/article-summary' });

  return (
    <View onLayout={({ nativeEvent }) => onHeightChange?.(nativeEvent.layout.height)}>
      {(isLoading || articles.length >= MIN_ROWS) && (
        <View style={styles.list}>
          <View style={styles.header}>
            <FadingLine from={RIGHT} to={LEFT} />
            <ThemedText tone="text_third" style={styles.heading}>
              更多内容推荐
            </ThemedText>
            <FadingLine from={LEFT} to={RIGHT} />
          </View>
          {articles.map((article) => (
            <RecommendItem key={article.entry_id} item={article} onPress={open} />
          ))}
          {isLoading && (
            <ThemedText tone="text_third" style={styles.loading}>
              加载中...
            </ThemedText>
          )}
        </View>
      )}
    </View>
  );
}

function FadingLine({ from, to }: { from: typeof LEFT; to: typeof LEFT }) {
  const { text_disable: color } = useColors();
  return (
    <LinearGradient
      colors={[color, withAlpha(color, 0) ?? 'transparent']}
      start={from}
      end={to}
      style={styles.line}
    />
  );
}

const styles = StyleSheet.create({
  list: { paddingTop: 12, paddingBottom: 16 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    paddingVertical: 12,
  },
  heading: { ...FontWeights.semibold, fontSize: 14, lineHeight: 20 },
  line: { width: 64, height: 1 },
  loading: { fontSize: 14, lineHeight: 20, paddingVertical: 16, textAlign: 'center' },
});
