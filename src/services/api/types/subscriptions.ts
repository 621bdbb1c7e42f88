import type {
  SubscriptionChannel,
  UserSubscribeChannelPushType,
  UserSubscribeStatus,
} from './channels';

export enum UserSubscribeSortType {
  RecentlyVisited = 1,
  RecentlyUpdated = 2,
  RecentlySubscribed = 3,
  EarliestSubscribed = 4,
  CustomRank = 5,
}

export interface SubscriptionGroup {
  group_id: string;
  name?: string;
  surface_url?: string;
  channels?: SubscriptionChannel[];
}

/** One row of a subscription list: a channel or a group. */
export interface UserSubscribe {
  create_time?: number;
  subscription_channel?: SubscriptionChannel;
  subscription_group?: SubscriptionGroup;
}

export interface SubscriptionGroupsResponse {
  groups?: SubscriptionGroup[];
}

export interface UpsertGroupRequest {
  /** If missing or empty, a new group is created. */
  group_id?: string;
  name: string;
  channel_ids: string[];
}

export interface MoveToGroupRequest {
  channel_ids: string[];
  /** If empty, the channels are removed from all groups. */
  dst_group_id: string;
}

export interface SubscriptionListRequest {
  sort_type?: UserSubscribeSortType;
  /** Lists the subscriptions of the user who created this share link. */
  share_id?: string;
  /** Lists the subscriptions of this user instead of the current user's. */
  watched_user_id?: string;
  is_attention?: boolean;
  /** Lists only the groups. */
  grouped?: boolean;
  /** Lists only the channels that are in no group. */
  ungrouped?: boolean;
}

export interface SubscriptionListResponse {
  user_subscribes?: UserSubscribe[];
  watched_user_info?: { avatar?: string; nickname?: string };
}

/** With only a `channel_id`, the request subscribes to the channel. */
export interface SubscribeRequest {
  channel_id: string;
  is_attention?: boolean;
  subscribe_status?: UserSubscribeStatus;
  push_type?: UserSubscribeChannelPushType;
}

/** With only `channel_ids`, the request subscribes to all of them. */
export interface BatchSubscribeRequest {
  channel_ids: string[];
  is_attention?: boolean;
  subscribe_status?: UserSubscribeStatus;
}

export interface BatchSubscribeResponse {
  /** Has one key for each channel that was subscribed to. */
  channel_2_subscribe_id?: Record<string, unknown>;
}
