import { LinearGradient } from 'expo-linear-gradient';
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { getInfoSourceTypeName } from '@/components/channel/source-kind';
import { languageLabel } from '@/components/translation/shown-title';
import { TaggedTitle } from '@/components/translation/TranslatableText';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { formatTimeAgo } from '@/ui/format/time';
import { useTimeText } from '@/ui/format/use-time-text';
import { IconSymbol } from '@/ui/IconSymbol';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import type { ArticleDataInfo } from './article-data';
import { resolveCoverLayers } from './cover-layers';
import { InfoSubscribe } from './InfoSubscribe';
import type { TrackAction } from './use-article-events';

const FADE_STOPS = [0.04, 0.55, 0.9996] as const;
const SHADE = ['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.8)'] as const;

export interface ArticleHeaderProps {
  imageUrl: string;
  dataInfo: ArticleDataInfo;
  onTrackAction?: TrackAction;
  showOrganizations?: boolean;
}

/** The title and channel on top of the cover, which fades into the article's theme colour. */
export function ArticleHeader({
  imageUrl,
  dataInfo,
  onTrackAction,
  showOrganizations = false,
}: ArticleHeaderProps) {
  const { organizations = [], topic, channels, title = '', translated_title } = dataInfo;
  const layers = resolveCoverLayers(imageUrl, dataInfo.themeColor);
  return (
    <View style={[styles.header, { backgroundColor: layers.backgroundColor }]}>
      {layers.showImage && <FallbackImage uri={imageUrl} style={StyleSheet.absoluteFill} />}
      {layers.showImage && (
        <LinearGradient
          colors={layers.gradientColors}
          locations={FADE_STOPS}
          style={StyleSheet.absoluteFill}
        />
      )}
      {showOrganizations && organizations.length > 0 && (
        <ThemedText style={[styles.small, styles.organizations]}>
          {organizations.join('；')}
        </ThemedText>
      )}
      {topic && <TopicChip topic={topic} />}
      <LinearGradient colors={SHADE} style={styles.panel}>
        <Meta dataInfo={dataInfo} />
        <TaggedTitle
          title={translated_title || title}
          translatedFrom={
            translated_title ? languageLabel(dataInfo.source_language ?? '') : undefined
          }
          originalTitle={title}
          textStyle={styles.title}
          numberOfLines={6}
          onCover
          role="heading"
        />
        {Boolean(channels[0]?.name) && (
          <InfoSubscribe dataInfo={dataInfo} onTrackAction={onTrackAction} />
        )}
      </LinearGradient>
    </View>
  );
}

/** Publication time and information source. */
function Meta({ dataInfo: { pub_time, infoSources } }: Pick<ArticleHeaderProps, 'dataInfo'>) {
  const [source] = infoSources;
  const timeText = useTimeText(() => formatTimeAgo(pub_time));
  const kind = getInfoSourceTypeName(source?.info_source_statics?.inner_source_type);
  return (
    <View style={styles.meta}>
      <ThemedText style={styles.small}>{timeText}</ThemedText>
      {source && (
        <>
          <ThemedText style={styles.small}>{' · '}</ThemedText>
          <ThemedText numberOfLines={1} style={[styles.small, styles.shrinking]}>
            {source.info_source_name}
          </ThemedText>
          {!!kind && <ThemedText style={styles.small}>{` · ${kind}`}</ThemedText>}
        </>
      )}
    </View>
  );
}

function TopicChip({ topic }: { topic: NonNullable<ArticleDataInfo['topic']> }) {
  const router = useRouter();
  const { topic_id, name, single_doc_cnt: count } = topic;
  const open = () => {
    if (topic_id) router.push({ pathname: '/topic-detail', params: { topic_id } });
  };
  return (
    <View style={styles.topicRow}>
      <Touchable accessibilityRole="link" hitSlop={8} onPress={open} style={styles.topic}>
        <ThemedText numberOfLines={1} style={[styles.small, styles.shrinking]}>
          {`所属专题: ${name}`}
        </ThemedText>
        {count != null && (
          <>
            <ThemedText style={styles.small}>·</ThemedText>
            <IconSymbol name="doc.text" size={12} color="#ffffff" />
            <ThemedText style={styles.small}>{count}</ThemedText>
          </>
        )}
        <IconSymbol name="chevron.right" size={14} color="#ffffff" />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 170, paddingTop: 170 },
  // Browsers shrink texts by default.
  small: { ...FontWeights.semibold, flexShrink: 0, color: '#ffffff', fontSize: 12, lineHeight: 18 },
  shrinking: { flexShrink: 1 },
  organizations: { marginHorizontal: 16, marginBottom: 8 },
  topicRow: { flexDirection: 'row', marginHorizontal: 16 },
  topic: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: 3,
    height: 26,
    paddingHorizontal: 10,
    borderRadius: 13,
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  // The rounded card below covers the lower edge.
  panel: { gap: 10, paddingHorizontal: 16, paddingTop: 12, paddingBottom: 36 },
  meta: { flexDirection: 'row', alignItems: 'center' },
  title: { ...FontWeights.semibold, color: '#ffffff', fontSize: 24, lineHeight: 32 },
});
