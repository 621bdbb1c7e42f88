import { LinearGradient } from 'expo-linear-gradient';
import { memo, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { FeedEntry } from '@/services/api/types/feed';
import { withAlpha } from '@/ui/format/color';
import { useColors } from '@/ui/theme';
import { usePopover } from '@/ui/use-popover';

import { articleCard, articleEntity } from './card-analytics';
import { CardFooter } from './CardFooter';
import { CardHeader } from './CardHeader';
import { CardShell } from './CardShell';
import { CardAbstract, CardEmpty, CardViewpoints } from './CardText';
import type { DislikeReason } from './dislike-reasons';
import { getFooterProps } from './feed-entry';
import { FeedbackPopover } from './FeedbackPopover';
import { useOpenArticle } from './open-article';
import { useCardReport } from './use-card-report';

interface ArticleLargeCardProps {
  item: FeedEntry;
  cardHeight?: number;
  /** Called instead of opening the article. */
  onPress?: (entry: FeedEntry) => void;
  /** Called instead of opening the feedback popover. `touchY` is relative to the window. */
  onLongPress?: (entry: FeedEntry, touchY: number) => void;
  showMoreButton?: boolean;
  onMorePress?: () => void;
  onFeedbackSubmit?: (reasons: DislikeReason[]) => void;
  hideSubscribe?: boolean;
  listIndex?: number;
  /** The screen's name in analytics. Without it, no `card_interacted` events are logged. */
  source?: string;
}

/** An article in a card stack, with its cover, summary and key points. */
export const ArticleLargeCard = memo(function ArticleLargeCard({
  item,
  cardHeight,
  onPress,
  onLongPress,
  onFeedbackSubmit,
  listIndex,
  source,
  ...footer
}: ArticleLargeCardProps) {
  const openArticle = useOpenArticle();
  const card = {
    cardInfo: articleCard('large', listIndex),
    contentEntity: articleEntity(item),
    source,
  };
  const report = useCardReport(card);
  const feedbackPopover = usePopover<{ x: number; y: number }>();

  const open = () => {
    if (onPress) return onPress(item);
    openArticle(item);
  };
  const handleLongPress = (touch: { x: number; y: number }) => {
    if (onLongPress) return onLongPress(item, touch.y);
    report('long_press_feedback_recommend');
    feedbackPopover.open(touch);
  };

  return (
    <>
      <CardShell size="large" cardHeight={cardHeight} onPress={open} onLongPress={handleLongPress}>
        <CardHeader
          item={item}
          cardHeight={cardHeight}
          onTopicOpen={() => report('article_card_topic_clicked')}
        />
        <Content item={item} />
        <CardFooter
          {...card}
          {...getFooterProps(item)}
          {...footer}
          onFeedbackSubmit={onFeedbackSubmit}
        />
      </CardShell>
      {feedbackPopover.anchor && (
        <FeedbackPopover
          visible={feedbackPopover.isOpen}
          anchorPosition={feedbackPopover.anchor}
          showChannelOption={!item.channel?.has_subscribed}
          cardInfo={card.cardInfo}
          contentEntity={card.contentEntity}
          onClose={feedbackPopover.close}
          onConfirm={(chosen) => onFeedbackSubmit?.(chosen)}
        />
      )}
    </>
  );
});

function Content({ item }: { item: FeedEntry }) {
  const hasPoints = Boolean(item.viewpoint?.length);
  if (!item.abstract && !hasPoints) {
    return <CardEmpty text={item.content ? '本文内容较少，建议阅读原文' : '本文无文字内容'} />;
  }
  return (
    <FadingArea>
      {item.abstract && <CardAbstract item={item} />}
      {hasPoints && <CardViewpoints item={item} />}
    </FadingArea>
  );
}

/** Fades the text out at the bottom if it doesn't fit. */
function FadingArea({ children }: { children: ReactNode }) {
  const { bg_container: color } = useColors();
  const [areaHeight, setAreaHeight] = useState(0);
  const [textsHeight, setTextsHeight] = useState(0);
  return (
    <View
      style={styles.area}
      onLayout={({ nativeEvent }) => setAreaHeight(nativeEvent.layout.height)}
    >
      <View
        style={styles.texts}
        onLayout={({ nativeEvent }) => setTextsHeight(nativeEvent.layout.height)}
      >
        {children}
      </View>
      {textsHeight > areaHeight + 1 && (
        <LinearGradient
          colors={[withAlpha(color, 0) ?? 'transparent', color]}
          style={styles.fade}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, overflow: 'hidden' },
  texts: { gap: 8, paddingHorizontal: 16, paddingTop: 12 },
  fade: { position: 'absolute', bottom: 0, left: 0, right: 0, height: 40, pointerEvents: 'none' },
});
