import { StyleSheet, View } from 'react-native';

import { useOpenArticle } from '@/components/cards/open-article';
import type { CollectionItem } from '@/services/api/types/collections';
import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { formatDay } from './read-time';

interface ArticleCardProps {
  article: CollectionItem;
  onLongPress: (article: CollectionItem) => void;
}

export function ArticleCard({ article, onLongPress }: ArticleCardProps) {
  const accent = useAccent();
  const openArticle = useOpenArticle('library');
  const colors = useColors();
  const { channel_name, title, content, update_time } = article;
  const tags = article.tags ?? [];

  return (
    <Touchable
      accessibilityRole="button"
      onPress={() => openArticle(article)}
      longPressLabel="更多操作"
      onLongPress={() => onLongPress(article)}
      delayLongPress={500}
      style={[styles.card, { backgroundColor: colors.bg_container }]}
    >
      <ThemedText numberOfLines={2} style={styles.title}>
        {title}
      </ThemedText>
      {!!content && (
        <ThemedText tone="text_second" numberOfLines={2} style={styles.content}>
          {content}
        </ThemedText>
      )}
      {tags.length > 0 && (
        <View style={styles.tags}>
          {tags.map(({ tag_id, tag_name }) => (
            <View key={tag_id} style={[styles.tag, { backgroundColor: colors.color_gray_3 }]}>
              <ThemedText tone="text_second" numberOfLines={1} style={styles.small}>
                {tag_name}
              </ThemedText>
            </View>
          ))}
        </View>
      )}
      <View style={[styles.footer, { borderColor: colors.border_primary }]}>
        <IconSymbol name="globe" size={14} color={colors[accent]} />
        <ThemedText tone="text_third" numberOfLines={1} style={[styles.small, styles.channel]}>
          {channel_name}
        </ThemedText>
        {!!update_time && (
          <ThemedText tone="text_third" style={styles.small}>
            {formatDay(update_time)}
          </ThemedText>
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, marginHorizontal: 16, marginBottom: 12, padding: 14, borderRadius: 12 },
  title: { fontWeight: '700' },
  content: { fontSize: 14, lineHeight: 20 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 6 },
  tag: { maxWidth: '100%', paddingHorizontal: 8, paddingVertical: 2, borderRadius: 10 },
  small: { fontSize: 12, lineHeight: 18 },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingTop: 8,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  channel: { flex: 1 },
});
