import type { ContentEntity } from '@/components/cards/card-analytics';
import type { TopicRecord } from '@/services/api/types/topics';

/** The route of a topic's page. */
export const topicRoute = ({ topic_id, name }: Pick<TopicRecord, 'topic_id' | 'name'>) =>
  ({
    pathname: '/topic-detail',
    params: { topic_id, ...(name && { topic_name: name }) },
  }) as const;

/** A topic in analytics events. */
export const topicEntity = ({ topic_id, name, single_doc_cnt }: TopicRecord): ContentEntity => ({
  entity_type: 'topic',
  entity_id: topic_id,
  entity_title: name,
  topic_id,
  article_num: single_doc_cnt,
});

export const getArticleCountText = (count = 0) => `聚合${count}篇文章`;
