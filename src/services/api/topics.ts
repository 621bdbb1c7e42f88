import { publicClient } from '@/services/http/clients';

import type {
  RelatedTopicsResponse,
  TopicResponse,
  TopicFeedPage,
  TopicFeedRequest,
  TopicListPage,
  TopicListRequest,
} from './types/topics';

/** The `length_type` for articles of any length. A list with values selects only those lengths. */
export const ANY_LENGTH: number[] = [];

export function getTopic(topicId: string) {
  return publicClient.post<TopicResponse>('/api/tidewick/v1/topic/get', { topic_id: topicId });
}

export function getTopicFeed({
  topic_id,
  feed_type = 1,
  cursor = '',
  content_type = [1],
  length_type = ANY_LENGTH,
  sort_type = 1,
}: TopicFeedRequest) {
  return publicClient.post<TopicFeedPage>('/api/tidewick/v1/feed/topic', {
    topic_id,
    feed_type,
    cursor,
    content_type,
    length_type,
    sort_type,
  });
}

export function listTopic({ cursor = '', limit = 20, today_topic = false }: TopicListRequest = {}) {
  return publicClient.post<TopicListPage>('/api/tidewick/v1/topic/list', {
    cursor,
    limit,
    today_topic,
  });
}

export async function subscribeTopic(topicId: string): Promise<void> {
  await publicClient.post('/api/tidewick/v1/topic/subscribe', { topic_id: topicId });
}

export async function unsubscribeTopic(topicId: string): Promise<void> {
  await publicClient.post('/api/tidewick/v1/topic/unsubscribe', { topic_id: topicId });
}

export function searchRelatedTopic({ topic_id }: { topic_id: string }) {
  return publicClient.post<RelatedTopicsResponse>('/api/tidewick/v1/topic/search_related', {
    topic_id,
  });
}

export async function reportTopicExposure(topicIds: string[]): Promise<void> {
  await publicClient.post('/api/tidewick/v1/topic/report_exposure', { topic_ids: topicIds });
}
