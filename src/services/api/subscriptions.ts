import { publicClient } from '@/services/http/clients';

import type {
  BatchSubscribeResponse,
  BatchSubscribeRequest,
  MoveToGroupRequest,
  SubscribeRequest,
  SubscriptionGroupsResponse,
  SubscriptionListResponse,
  SubscriptionListRequest,
  UpsertGroupRequest,
} from './types/subscriptions';

export function listSubscriptionGroup() {
  return publicClient.post<SubscriptionGroupsResponse>(
    '/api/tidewick/v1/subscription_group/list',
    {},
  );
}

export function upsertSubscriptionGroup(request: UpsertGroupRequest) {
  return publicClient.post('/api/tidewick/v1/subscription_group/upsert', request);
}

export function moveSubscriptionGroup(request: MoveToGroupRequest) {
  return publicClient.post('/api/tidewick/v1/subscription_group/move', request);
}

export function deleteSubscriptionGroup(request: { group_id: string }) {
  return publicClient.post('/api/tidewick/v1/subscription_group/delete', request);
}

export function listUserSubscribe(request: SubscriptionListRequest) {
  return publicClient.post<SubscriptionListResponse>(
    '/api/tidewick/v1/user_subscribe/list',
    request,
  );
}

/** Subscribes to a channel, or changes the settings of a subscription. */
export function upsertUserSubscribe(request: SubscribeRequest) {
  return publicClient.post('/api/tidewick/v1/user_subscribe/upsert', request);
}

export function batchUpsertUserSubscribe(request: BatchSubscribeRequest) {
  return publicClient.post<BatchSubscribeResponse>(
    '/api/tidewick/v1/user_subscribe/batch_upsert',
    request,
  );
}

export function delUserSubscribe(request: { channel_ids: string[] }) {
  return publicClient.post('/api/tidewick/v1/user_subscribe/delete', request);
}
