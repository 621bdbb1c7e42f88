import type { TopicRecord } from '@/services/api/types/topics';
import type { AnalyticsContextValue } from '@/shell/analytics/analytics';

type TopicInteraction =
  | 'summary_clicked'
  | 'topic_subscribed'
  | 'topic_unsubscribed'
  | 'share_triggered'
  | 'article_clicked'
  | 'latest_sorted'
  | 'earliest_sorted'
  | 'subscription_filter_toggled'
  | 'filter_tab_clicked'
  | 'channel_subscribed';

/** The topic for analytics. Some callers know only its id, so their events have an empty title. */
export const pageEntity = ({ topic_id, name = '' }: Pick<TopicRecord, 'topic_id' | 'name'>) => ({
  entity_type: 'topic',
  entity_id: topic_id,
  entity_title: name,
});

/** Reports a user action on a topic's page. */
export function reportInteraction(
  capture: AnalyticsContextValue['capture'],
  topic: Pick<TopicRecord, 'topic_id' | 'name'>,
  topic_interaction: TopicInteraction,
): void {
  capture('topic_detail_interacted', { content_entity: pageEntity(topic), topic_interaction });
}
