import { useRouter } from 'expo-router';

import { ArticleLargeCard } from '@/components/cards/ArticleLargeCard';
import type { DislikeReason } from '@/components/cards/dislike-reasons';
import { useOpenArticle } from '@/components/cards/open-article';
import { usePressGuard } from '@/components/cards/press-guard';
import { useCardReport } from '@/components/cards/use-card-report';
import { topicRoute } from '@/components/topics/topic-record';

import { ExcerptCard } from './ExcerptCard';
import { HotTopicsCardContent } from './HotTopicsCardContent';
import { cardInfoOf, entityOf, type RecommendCard, SOURCE } from './recommend-cards';
import { TopicDetailCardContent } from './TopicDetailCardContent';

interface CardContentRendererProps {
  data: RecommendCard;
  cardHeight: number;
  listIndex: number;
  onFeedbackSubmit: (reasons: DislikeReason[]) => void;
}

export function CardContentRenderer(props: CardContentRendererProps) {
  const { data: card, cardHeight, listIndex, onFeedbackSubmit } = props;
  const router = useRouter();
  const openArticle = useOpenArticle('homeFeed');
  const guard = usePressGuard();
  const cardInfo = cardInfoOf(card, listIndex);
  const contentEntity = entityOf(card);
  // The event `card_clicked` has no `article_num`.
  const clickedEntity = { ...contentEntity, article_num: undefined };
  const report = useCardReport({ cardInfo, contentEntity: clickedEntity, source: SOURCE });

  const createPressHandler = (open: () => void) => () => {
    if (guard.isActive) return;
    report('card_clicked');
    open();
  };

  switch (card.type) {
    case 'article':
      return (
        <ArticleLargeCard
          item={card.data}
          cardHeight={cardHeight}
          listIndex={listIndex}
          source={SOURCE}
          showMoreButton
          onPress={createPressHandler(() => openArticle(card.data))}
          onFeedbackSubmit={onFeedbackSubmit}
        />
      );
    case 'topic_detail':
      return (
        <TopicDetailCardContent
          topic={card.data}
          cardHeight={cardHeight}
          cardInfo={cardInfo}
          contentEntity={contentEntity}
          onPress={createPressHandler(() => router.push(topicRoute(card.data)))}
          onFeedbackSubmit={onFeedbackSubmit}
        />
      );
    case 'hot_topics':
      return <HotTopicsCardContent card={card} cardHeight={cardHeight} cardInfo={cardInfo} />;
    case 'excerpt':
      return (
        <ExcerptCard
          excerpt={card.data}
          cardHeight={cardHeight}
          cardInfo={cardInfo}
          contentEntity={contentEntity}
          onPress={
            card.data.entry_id ? createPressHandler(() => openArticle(card.data)) : undefined
          }
          onFeedbackSubmit={onFeedbackSubmit}
        />
      );
  }
}
