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

export interface SubscriptionGroupsAnswer {
  groups?: SubscriptionGroup[];
}

export interface UpsertGroupRequest {
  /** Absent or empty creates a group. */
  group_id?: string;
  name: string;
  channel_ids: string[];
}

export interface MoveToGroupRequest {
  channel_ids: string[];
  /** Empty takes the channels out of every group. */
  dst_group_id: string;
}

export interface SubscriptionListRequest {
  sort_type?: UserSubscribeSortType;
  share_id?: string;
  /** Another user, whose subscriptions are listed. */
  watched_user_id?: string;
  is_attention?: boolean;
  grouped?: boolean;
  ungrouped?: boolean;
}

export interface SubscriptionListAnswer {
  user_subscribes?: UserSubscribe[];
  watched_user_info?: { avatar?: string; nickname?: string };
}

/** The id alone subscribes. */
export interface SubscribeRequest {
  channel_id: string;
  is_attention?: boolean;
  subscribe_status?: UserSubscribeStatus;
  push_type?: UserSubscribeChannelPushType;
}

/** The ids alone subscribe to all of them. */
export interface BatchSubscribeRequest {
  channel_ids: string[];
  is_attention?: boolean;
  subscribe_status?: UserSubscribeStatus;
}

export interface BatchSubscribeAnswer {
  /** One key for each channel that was subscribed. */
  channel_2_subscribe_id?: Record<string, unknown>;
}
