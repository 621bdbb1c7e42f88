import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { FeedEntry } from '@/services/api/types/feed';

import { articleCard, articleEntity } from './card-analytics';
import { CardFooter } from './CardFooter';
import { CardHeader } from './CardHeader';
import { CardShell } from './CardShell';
import { CardAbstract } from './CardText';
import { backgroundColorOf, getFooterProps } from './feed-entry';
import { useCardReport } from './use-card-report';

interface ArticleMediumCardProps {
  item: FeedEntry;
  onPress?: (entry: FeedEntry) => void;
  /** `touchY` is relative to the window. */
  onLongPress?: (entry: FeedEntry, touchY: number) => void;
  hideSubscribe?: boolean;
  listIndex?: number;
  /** The screen's name in analytics. Without it, no `card_interacted` events are logged. */
  source?: string;
}

/** An article in a list, with its cover and summary. */
export const ArticleMediumCard = memo(function ArticleMediumCard({
  item,
  onPress,
  onLongPress,
  hideSubscribe,
  listIndex,
  source,
}: ArticleMediumCardProps) {
  const card = {
    cardInfo: articleCard('medium', listIndex),
    contentEntity: articleEntity(item),
    source,
  };
  const report = useCardReport(card);
  const hasAbstract = Boolean(item.abstract);

  return (
    <CardShell
      onPress={onPress && (() => onPress(item))}
      onLongPress={onLongPress && (({ y }) => onLongPress(item, y))}
    >
      <CardHeader
        item={item}
        hasAbstract={hasAbstract}
        onTopicOpen={() => report('article_card_topic_clicked')}
      />
      {hasAbstract && (
        <View style={styles.text}>
          <CardAbstract item={item} isPlain />
        </View>
      )}
      <CardFooter
        {...card}
        {...getFooterProps(item)}
        hideSubscribe={hideSubscribe}
        themeBackgroundColor={hasAbstract ? undefined : backgroundColorOf(item)}
      />
    </CardShell>
  );
});

const styles = StyleSheet.create({
  text: { paddingHorizontal: 16, paddingTop: 12 },
});
