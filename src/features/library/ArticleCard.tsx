import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, View } from 'react-native';

import type { CollectionItem } from '@/services/api/types/collections';
import { EntryType } from '@/services/api/types/enums';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface ArticleCardProps {
  article: CollectionItem;
  onLongPress?: (article: CollectionItem) => void;
}

/** The screen that an article tells it was opened from. */
const SOURCE = '4';

export function ArticleCard({ article, onLongPress }: ArticleCardProps) {
  const router = useRouter();
  const colors = useColors();
  const { entry_id, entry_type, channel_id, channel_name, title, content, update_time } = article;
  const tags = article.tags ?? [];

  const open = () =>
    router.push({
      pathname: '/article-detail',
      params: {
        entryId: entry_id,
        entryType: String(entry_type || EntryType.Web),
        channelId: channel_id,
        source: SOURCE,
      },
    });

  return (
    <Pressable
      accessibilityRole="button"
      onPress={open}
      onLongPress={() => onLongPress?.(article)}
      delayLongPress={500}
      style={({ pressed }) => [
        styles.card,
        { backgroundColor: colors.bg_container },
        pressed && styles.pressed,
      ]}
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
        <IconSymbol name="globe" size={14} color={colors.brand_color_6} />
        <ThemedText tone="text_third" numberOfLines={1} style={[styles.small, styles.channel]}>
          {channel_name}
        </ThemedText>
        {!!update_time && (
          <ThemedText tone="text_third" style={styles.small}>
            {new Date(update_time * 1000).toLocaleDateString()}
          </ThemedText>
        )}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, marginHorizontal: 16, marginBottom: 12, padding: 14, borderRadius: 12 },
  pressed: { opacity: 0.7 },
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
