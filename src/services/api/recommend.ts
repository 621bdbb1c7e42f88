import { publicClient } from '@/services/http/clients';

import type { RecommendPage, RecommendRequest } from './types/recommend';

export function getRecommend({ recommend_mode, article_id, cursor }: RecommendRequest) {
  const query = new URLSearchParams();
  if (recommend_mode !== undefined) query.append('recommend_mode', String(recommend_mode));
  if (article_id) query.append('article_id', article_id);
  if (cursor) query.append('cursor', cursor);
  const text = query.toString();
  return publicClient.get<RecommendPage>(`/api/tidewick/v1/recommend${text && `?${text}`}`);
}
