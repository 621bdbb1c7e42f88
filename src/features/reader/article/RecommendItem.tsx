import { StyleSheet, View } from 'react-native';

import { parseHighlightText } from '@/components/parse-highlight-text';
import { TranslatableText } from '@/components/translation/TranslatableText';
import { EntryType } from '@/services/api/types/enums';
import type { FeedEntry } from '@/services/api/types/feed';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { ImageStack } from '@/ui/ImageStack';
import { getCoverUrl } from '@/ui/oss-image';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

const MERGED_WEB_SOURCES = 13;
const COVER_SIZE = 52;

interface RecommendItemProps {
  item: FeedEntry;
  onPress: (item: FeedEntry) => void;
}

export function RecommendItem({ item, onPress }: RecommendItemProps) {
  const colors = useColors();
  const cover = item.surface_img || item.surface_url;
  const isConverged = item.recommend_source === MERGED_WEB_SOURCES;
  return (
    <Touchable
      accessibilityRole="link"
      onPress={() => onPress(item)}
      style={[
        styles.row,
        isConverged
          ? [styles.card, { backgroundColor: colors.bg_float, borderColor: colors.color_gray_4 }]
          : [styles.flat, { borderBottomColor: colors.border_secondary }],
      ]}
    >
      {isConverged && (
        <ThemedText style={[styles.badge, { backgroundColor: colors.bg_modal }]}>
          同主题内容全网信息汇聚
        </ThemedText>
      )}
      <TranslatableText
        originalTitle={item.title ?? ''}
        originalAbstract={item.abstract}
        translatedTitle={item.translated_title}
        sourceLanguage={item.source_language}
        textStyle={styles.title}
        numberOfLines={1}
      />
      <View style={styles.content}>
        <ThemedText tone="text_second" numberOfLines={2} style={styles.description}>
          {parseHighlightText(
            item.abstract || item.description || '暂无描述信息',
            colors.text_first,
          )}
        </ThemedText>
        {!!cover && (
          <FallbackImage uri={getCoverUrl(cover, COVER_SIZE, COVER_SIZE)} style={styles.cover} />
        )}
      </View>
      <Origin item={item} />
    </Touchable>
  );
}

function Origin({ item }: { item: FeedEntry }) {
  const { channel, related_article: sources = [] } = item;
  const isMultiSource = item.entry_type === EntryType.Multi;
  const avatars = sources.flatMap(({ info_source }) => info_source?.info_source_profile || []);
  return (
    <View style={styles.origin}>
      {isMultiSource && <OriginText>聚合自</OriginText>}
      {isMultiSource ? (
        <ImageStack images={avatars} showLimit={1} isFull />
      ) : (
        !!channel?.surface_url && <ImageStack images={[channel.surface_url]} />
      )}
      <OriginText>
        {isMultiSource
          ? `${avatars.length > 1 ? '等' : ''}的${sources.length}篇文章`
          : (channel?.name ?? '')}
      </OriginText>
    </View>
  );
}

const OriginText = ({ children }: { children: string }) => (
  <ThemedText tone="text_second" numberOfLines={1} style={styles.originText}>
    {children}
  </ThemedText>
);

const styles = StyleSheet.create({
  row: { gap: 8, paddingVertical: 16 },
  card: { marginVertical: 4, paddingHorizontal: 12, borderWidth: 1, borderRadius: 12 },
  flat: { borderBottomWidth: StyleSheet.hairlineWidth },
  badge: {
    alignSelf: 'flex-start',
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 12,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 18,
  },
  title: { ...FontWeights.semibold, fontSize: 16, lineHeight: 24 },
  content: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  description: { flex: 1, fontSize: 14, lineHeight: 21 },
  cover: { width: COVER_SIZE, height: COVER_SIZE, borderRadius: 8 },
  origin: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  originText: { ...FontWeights.semibold, flexShrink: 1, fontSize: 12, lineHeight: 18 },
});
