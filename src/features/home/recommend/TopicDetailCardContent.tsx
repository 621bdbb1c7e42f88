import { LinearGradient } from 'expo-linear-gradient';
import { useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { CardInfo, ContentEntity } from '@/components/cards/card-analytics';
import type { DislikeReason } from '@/components/cards/dislike-reasons';
import { Highlighted } from '@/components/cards/Highlighted';
import { useStackActions } from '@/components/cards/stack-actions';
import { useCardReport } from '@/components/cards/use-card-report';
import { FavoriteButtonWithBanner } from '@/components/favorite/FavoriteButtonWithBanner';
import { ShareIcon } from '@/components/share/ShareIcon';
import { useShareContext } from '@/components/share/ShareProvider';
import { getArticleCountText } from '@/components/topics/topic-record';
import type { TopicRecord } from '@/services/api/types/topics';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { withAlpha } from '@/ui/format/color';
import { formatRelativeTime } from '@/ui/format/time';
import { useTimeText } from '@/ui/format/use-time-text';
import { IconSymbol } from '@/ui/IconSymbol';
import { measureElement } from '@/ui/measure-element';
import { getCoverUrl } from '@/ui/oss-image';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useScreenTask } from '@/ui/use-screen-task';

import { SOURCE } from './recommend-cards';
import { useNotInterestedPopover } from './use-not-interested-popover';

interface TopicDetailCardContentProps {
  topic: TopicRecord;
  cardHeight: number;
  cardInfo: CardInfo;
  contentEntity: ContentEntity;
  onPress: () => void;
  onFeedbackSubmit: (reasons: DislikeReason[]) => void;
}

export function TopicDetailCardContent({
  topic,
  cardHeight,
  onPress,
  onFeedbackSubmit,
  ...analyticsProps
}: TopicDetailCardContentProps) {
  const { width } = useWindowDimensions();
  const color = colorOf(topic, 'low_lightness_rgb', '#3B82F6');
  const highlight = colorOf(topic, 'high_lightness_rgb', '#60A5FA');
  const card = { ...analyticsProps, source: SOURCE };
  const notInterested = useNotInterestedPopover({
    ...card,
    showChannelOption: false,
    onFeedbackSubmit,
  });
  const abstract = topic.abstract || topic.hook;
  const stackActions = useStackActions();
  const facts = useTimeText(() => factsOf(topic));

  return (
    <>
      <Touchable
        accessibilityRole="link"
        {...stackActions}
        pressedOpacity={0.85}
        unstable_pressDelay={100}
        onPress={onPress}
        onLongPress={notInterested.onLongPress}
        style={[styles.card, { height: cardHeight, borderColor: color, backgroundColor: color }]}
      >
        <View style={styles.cover}>
          <FallbackImage
            uri={topic.surface_url && getCoverUrl(topic.surface_url, width, cardHeight)}
            style={styles.picture}
          />
          <LinearGradient
            colors={[withAlpha(color, 0) ?? 'transparent', color]}
            style={styles.shade}
          />
          <ThemedText numberOfLines={1} style={styles.facts}>
            {facts}
          </ThemedText>
        </View>
        <View style={styles.texts}>
          <ThemedText numberOfLines={2} style={styles.name}>
            {topic.name}
          </ThemedText>
          {!!abstract && (
            <ThemedText numberOfLines={10} allowFontScaling={false} style={styles.abstract}>
              <Highlighted text={abstract} color={highlight} />
            </ThemedText>
          )}
          <Actions topic={topic} card={card} onMore={notInterested.openAt} />
        </View>
      </Touchable>
      {notInterested.popover}
    </>
  );
}

type Shade = 'low_lightness_rgb' | 'high_lightness_rgb';

const colorOf = ({ theme_color: color }: TopicRecord, shade: Shade, fallback: string) =>
  (typeof color === 'string' ? color : color?.[shade]) || fallback;

const factsOf = ({ last_update_time, single_doc_cnt }: TopicRecord) =>
  [
    last_update_time && formatRelativeTime(last_update_time * 1000),
    single_doc_cnt && getArticleCountText(single_doc_cnt),
  ]
    .filter(Boolean)
    .join(' · ');

interface ActionsProps {
  topic: TopicRecord;
  card: { cardInfo: CardInfo; contentEntity: ContentEntity; source: string };
  onMore: (anchor: { x: number; y: number }) => void;
}

function Actions({ topic, card, onMore }: ActionsProps) {
  const report = useCardReport(card);
  const requireLogin = useRequireLogin();
  const { share, isLoading } = useShareContext();
  const task = useScreenTask();
  const moreButton = useRef<View>(null);
  const article = topic.related_article?.[0];
  const isBusy = isLoading || task.busy;

  const shareTopic = () =>
    task.run(() => {
      report('share_clicked');
      return share({
        type: 'topic',
        topicId: topic.topic_id,
        title: topic.name ?? '',
        description: topic.abstract || topic.hook || '',
        imageUrl: topic.surface_url,
      });
    });
  const showReasons = () => {
    report('content_feedbacked');
    measureElement(moreButton.current, (x, y) => onMore({ x, y }));
  };

  return (
    <View style={styles.actions}>
      {/* Only looks like a button: the whole card is pressable. */}
      <View style={styles.open}>
        <ThemedText numberOfLines={1} style={styles.openText}>
          查看专题详情
        </ThemedText>
        <IconSymbol name="chevron.right" size={16} color="white" />
      </View>
      {article?.entry_id && (
        <FavoriteButtonWithBanner
          entryId={article.entry_id}
          entryType={article.entry_type}
          channelId={article.channel?.channel_id ?? ''}
          initialFavorited={topic.has_collected}
          size={16}
          color={ICON_COLOR}
          hitSlop={TOUCH_AREA}
          onFavoriteChange={(favorited, isRollback) => {
            if (favorited && !isRollback) report('article_bookmarked');
          }}
        />
      )}
      <Touchable
        accessibilityRole="button"
        accessibilityLabel="分享"
        aria-busy={isBusy}
        hitSlop={TOUCH_AREA}
        onPress={() => isBusy || requireLogin(shareTopic)}
        style={isBusy && styles.busy}
      >
        <ShareIcon size={16} color={ICON_COLOR} />
      </Touchable>
      <Touchable
        ref={moreButton}
        accessibilityRole="button"
        accessibilityLabel="更多"
        hitSlop={TOUCH_AREA}
        onPress={showReasons}
      >
        <IconSymbol name="ellipsis" size={16} color={ICON_COLOR} />
      </Touchable>
    </View>
  );
}

const ICON_COLOR = 'rgba(255, 255, 255, 0.8)';
const TOUCH_AREA = { top: 14, right: 10, bottom: 14, left: 10 };

const styles = StyleSheet.create({
  card: { borderWidth: 6, borderRadius: 16, overflow: 'hidden' },
  cover: {
    flex: 1,
    justifyContent: 'flex-end',
    borderTopLeftRadius: 10,
    borderTopRightRadius: 10,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  picture: StyleSheet.absoluteFill,
  // Overlaps the cover's edge, which would be visible as a line while the card is scaled.
  shade: { position: 'absolute', bottom: -1, left: 0, right: 0, height: 112 },
  facts: {
    ...FontWeights.medium,
    paddingHorizontal: 16,
    color: 'rgba(255, 255, 255, 0.7)',
    fontSize: 14,
    lineHeight: 20,
  },
  texts: { gap: 12, paddingTop: 6, paddingHorizontal: 16, paddingBottom: 14 },
  name: { ...FontWeights.semibold, color: 'white', fontSize: 24, lineHeight: 33.6 },
  abstract: {
    color: 'rgba(255, 255, 255, 0.9)',
    fontSize: 17,
    lineHeight: 27,
    letterSpacing: 0.51,
  },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 20, marginTop: 4 },
  open: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    height: 40,
    borderRadius: 20,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  openText: { ...FontWeights.medium, color: 'white', fontSize: 15, lineHeight: 22 },
  busy: { opacity: 0.5 },
});
