import { useAnalytics } from '@/shell/analytics/analytics';

import type { CardInfo, CardInteraction, ContentEntity } from './card-analytics';

export interface ReportedCard {
  cardInfo?: CardInfo;
  contentEntity?: ContentEntity;
  /** The screen's name in analytics. Without it, no `card_interacted` events are logged. */
  source?: string;
}

/** Returns a function that logs an interaction with the card. */
export function useCardReport({ cardInfo, contentEntity, source }: ReportedCard) {
  const { capture } = useAnalytics();
  return (article_card_interaction: CardInteraction) => {
    if (!cardInfo || !contentEntity || !source) return;
    capture('card_interacted', {
      card_info: cardInfo,
      source,
      article_card_interaction,
      content_entity: contentEntity,
    });
  };
}
