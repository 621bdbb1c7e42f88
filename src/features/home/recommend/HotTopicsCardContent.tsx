import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import type { CardInfo } from '@/components/cards/card-analytics';
import { withoutHighlights } from '@/components/cards/highlights';
import { usePressGuard } from '@/components/cards/press-guard';
import { useStackActions } from '@/components/cards/stack-actions';
import { getArticleCountText, topicRoute } from '@/components/topics/topic-record';
import { useAnalytics } from '@/shell/analytics/analytics';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { useTimeText } from '@/ui/format/use-time-text';
import { IconSymbol } from '@/ui/IconSymbol';
import { getCoverUrl } from '@/ui/oss-image';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { NightBackground } from './backgrounds';
import { formatTime, type HotTopicSummary, type RecommendCard, SOURCE } from './recommend-cards';

interface HotTopicsCardContentProps {
  card: RecommendCard & { type: 'hot_topics' };
  cardHeight: number;
  cardInfo: CardInfo;
}

const MAX_TOPICS = 3;
const TOPIC_GAP = 8;
const MIN_TOPIC_HEIGHT = 100 + TOPIC_GAP;
const HEIGHT_WITHOUT_TOPICS = 140 + TOPIC_GAP;
const PICTURE_SIZE = 90;
/** Limits the font scale, because three topics and the heading must fit on one card. */
const MAX_FONT_SCALE = 1.2;

/** A card with up to three popular topics. */
export function HotTopicsCardContent({ card, cardHeight, cardInfo }: HotTopicsCardContentProps) {
  const router = useRouter();
  const { capture } = useAnalytics();
  const guard = usePressGuard();
  const stackActions = useStackActions();
  const fittingRows = Math.max(
    1,
    Math.floor((cardHeight - HEIGHT_WITHOUT_TOPICS) / MIN_TOPIC_HEIGHT),
  );

  const openTopic = ({ id, title = '' }: HotTopicSummary) => {
    if (guard.isActive) return;
    capture('card_interacted', {
      card_info: cardInfo,
      source: SOURCE,
      article_card_interaction: 'hot_card_topic_clicked',
      content_entity: { entity_type: 'topic', entity_id: id, entity_title: title, topic_id: id },
    });
    router.push(topicRoute({ topic_id: id, name: title }));
  };

  return (
    <View style={[styles.card, { height: cardHeight }]}>
      <NightBackground />
      <ThemedText accessibilityRole="header" numberOfLines={1} style={styles.heading}>
        精选热门专题 🔥
      </ThemedText>
      <View style={styles.panel}>
        {card.topics.slice(0, Math.min(MAX_TOPICS, fittingRows)).map((topic) => (
          <TopicRow key={topic.id} topic={topic} onPress={() => openTopic(topic)} />
        ))}
      </View>
      <Touchable
        accessibilityRole="link"
        {...stackActions}
        onPress={() => {
          if (!guard.isActive) router.push('/hot-topics');
        }}
        style={styles.more}
      >
        <ThemedText style={styles.moreText}>查看更多专题热榜</ThemedText>
        <IconSymbol name="chevron.right" size={18} color="white" />
      </Touchable>
    </View>
  );
}

function TopicRow({ topic, onPress }: { topic: HotTopicSummary; onPress: () => void }) {
  const { updateTime, articleCount, title, description, thumbnail } = topic;
  const timeText = useTimeText(() => (updateTime ? formatTime(updateTime) : ''));
  return (
    <Touchable accessibilityRole="link" {...useStackActions()} onPress={onPress} style={styles.row}>
      <View style={styles.texts}>
        <ThemedText numberOfLines={1} maxFontSizeMultiplier={MAX_FONT_SCALE} style={styles.meta}>
          {`${timeText}・${getArticleCountText(articleCount)}`}
        </ThemedText>
        <ThemedText numberOfLines={2} maxFontSizeMultiplier={MAX_FONT_SCALE} style={styles.title}>
          {title}
        </ThemedText>
        {!!description && (
          <ThemedText
            numberOfLines={1}
            maxFontSizeMultiplier={MAX_FONT_SCALE}
            style={styles.description}
          >
            {withoutHighlights(description)}
          </ThemedText>
        )}
      </View>
      {!!thumbnail && (
        <View style={styles.picture}>
          <FallbackImage
            uri={getCoverUrl(thumbnail, PICTURE_SIZE, PICTURE_SIZE)}
            style={styles.filling}
          />
        </View>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 16,
    paddingTop: 20,
    paddingHorizontal: 16,
    paddingBottom: 16,
    borderRadius: 16,
    overflow: 'hidden',
  },
  heading: { ...FontWeights.semibold, height: 28, color: '#F9DF80', fontSize: 24, lineHeight: 28 },
  panel: {
    flex: 1,
    justifyContent: 'space-evenly',
    gap: TOPIC_GAP,
    paddingVertical: TOPIC_GAP,
    paddingHorizontal: 14,
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  row: { flexDirection: 'row', gap: 12, height: 120, flexShrink: 1 },
  texts: { flex: 1, gap: 6, paddingVertical: 2 },
  meta: { color: 'rgba(255, 255, 255, 0.6)', fontSize: 13, lineHeight: 18 },
  title: { ...FontWeights.medium, color: '#FFE6CD', fontSize: 17, lineHeight: 24 },
  description: {
    marginTop: 'auto',
    color: 'rgba(255, 255, 255, 0.6)',
    fontSize: 14,
    lineHeight: 20,
  },
  picture: {
    width: PICTURE_SIZE,
    height: '100%',
    borderRadius: 8,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  filling: { width: '100%', height: '100%' },
  more: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
    gap: 4,
    height: 44,
    paddingLeft: 24,
    paddingRight: 18,
    borderRadius: 22,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  moreText: { ...FontWeights.semibold, color: 'white', fontSize: 16, lineHeight: 22 },
});
