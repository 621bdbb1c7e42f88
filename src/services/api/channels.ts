import { publicClient } from '@/services/http/clients';

import type {
  ActivateChannelResponse,
  CardChannelsRequest,
  ChannelResponse,
  ChannelCategoryResponse,
  ChannelCategoryRequest,
  ChannelFeedbackRequest,
  ChannelListResponse,
  ChannelRequest,
  ChannelSearchPage,
  ChannelSearchRequest,
  ChannelThemeResponse,
  ChannelUpdateDiagnosis,
  ChannelUpdateInfo,
  OfficialChannelRequest,
  UpsertChannelResponse,
  UpsertChannelRequest,
} from './types/channels';
import { SortType } from './types/enums';
import type { FeedListPage, SubscriptionFeedRequest } from './types/feed';
import type { HotListResult } from './types/hot-list';

export function getChannelCategory(request?: ChannelCategoryRequest) {
  return publicClient.post<ChannelCategoryResponse>(
    '/api/tidewick/v1/subscription_channel/category',
    request,
  );
}

/** Returns the colours to choose from for a channel's avatar. */
export function getThemeData() {
  return publicClient.post<ChannelThemeResponse>(
    '/api/tidewick/v1/subscription_channel/info_options',
    {},
  );
}

export function getChannel({ channel_id, status }: ChannelRequest) {
  return publicClient.post<ChannelResponse>('/api/tidewick/v1/subscription_channel/get', {
    channel_id,
    status,
  });
}

export function getSubscriptionFeed({
  sort_type = SortType.PubTime,
  channel_ids = [],
  limit = 20,
  cursor = '',
  filter_unread = false,
  status,
  feed_style,
}: SubscriptionFeedRequest) {
  return publicClient.post<FeedListPage | null>('/api/tidewick/v1/feed/subscription', {
    sort_type,
    channel_ids,
    limit,
    cursor,
    filter_unread,
    status,
    feed_style,
  });
}

export function searchChannels({
  keyword = '',
  limit = 10,
  cursor = '',
  categories,
  novice_guide_categories,
  query_self_created,
  card_id,
  sub_category,
}: ChannelSearchRequest) {
  return publicClient.post<ChannelSearchPage>('/api/tidewick/v1/subscription_channel/search', {
    keyword,
    limit,
    cursor,
    categories,
    novice_guide_categories,
    query_self_created,
    card_id,
    sub_category,
  });
}

/** Returns the channels of one featured card, paged by offset. */
export function searchCardChannels({
  card_id,
  keyword = '',
  limit = 100,
  offset = 0,
}: CardChannelsRequest) {
  return publicClient.post<ChannelListResponse>('/api/tidewick/v1/subscription_channel/search', {
    card_id,
    keyword,
    limit,
    offset,
  });
}

export function getHotList(queryType = 0) {
  return publicClient.get<HotListResult>(`/api/tidewick/v1/hot/list?query_type=${queryType}`);
}

/** Creates or edits a channel. Saving it with the status `IsDeleted` deletes it. */
export function upsertSubscriptionChannel(request: UpsertChannelRequest) {
  return publicClient.post<UpsertChannelResponse>(
    '/api/tidewick/v1/subscription_channel/upsert',
    request,
  );
}

export function submitChannelFeedback(request: ChannelFeedbackRequest) {
  return publicClient.post('/api/tidewick/v1/feedback/subscription_channel/save', request);
}

export function getChannelUpdateDiagnosis(request: { channel_id: string }) {
  return publicClient.post<ChannelUpdateDiagnosis | null>(
    '/api/tidewick/v1/feedback/subscription_channel/diagnosis',
    request,
  );
}

export function activateChannel(request: { channel_id: string }) {
  return publicClient.post<ActivateChannelResponse>(
    '/api/tidewick/v1/subscription_channel/activate',
    request,
  );
}

export function getChannelUpdateInfo(request: { channel_id: string }) {
  return publicClient.post<ChannelUpdateInfo>(
    '/api/tidewick/v1/subscription_channel/update_info',
    request,
  );
}

export function listOfficialChannel(request: OfficialChannelRequest) {
  return publicClient.post<ChannelListResponse>(
    '/api/tidewick/v1/subscription_channel/list_official',
    request,
  );
}

export function getAigcInfo(request: Record<string, unknown>) {
  return publicClient.post('/api/tidewick/v1/subscription_channel/aigc_info', request);
}
