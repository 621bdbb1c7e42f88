import type { ChannelDraft } from '@/components/channel/channel-draft';
import type { UserInfo } from '@/services/api/types/account';
import {
  type SubscriptionChannel,
  type SubscriptionChannelStatus,
  UserSubscribeStatus,
} from '@/services/api/types/channels';
import { getUserAvatar, getUserDisplayName } from '@/shell/auth/user-display';

interface SaveOptions {
  /** When editing an existing channel, its creator's subscription settings aren't sent. */
  isEdit: boolean;
  /** Empty when the preview of a new channel is saved, but not when it is confirmed. */
  channelId: string;
  status: SubscriptionChannelStatus;
  user: UserInfo | null;
}

/** Converts the draft to the channel that is sent to the server. */
export function draftToChannel(
  draft: ChannelDraft,
  { isEdit, channelId, status, user }: SaveOptions,
): SubscriptionChannel {
  const { contentFilter, filterConditions } = draft;
  return {
    channel_id: channelId,
    name: draft.channelName.trim(),
    description: draft.channelDesc.trim() || undefined,
    info_sources: draft.selectedSources,
    surface_url: draft.avatarConfig.imageUrl || undefined,
    is_resource_filter: contentFilter,
    ...(!isEdit && {
      is_attention: draft.specialFollow,
      subscribe_status: draft.privateSubscribe
        ? UserSubscribeStatus.Private
        : UserSubscribeStatus.Public,
    }),
    condition_groups:
      contentFilter && filterConditions.length > 0 ? JSON.stringify(filterConditions) : undefined,
    can_edit: true,
    creator_id: user?.uid,
    creator_info: user
      ? {
          user_id: user.uid,
          user_nickname: getUserDisplayName(user),
          user_avatar: getUserAvatar(user) || undefined,
        }
      : undefined,
    status,
  };
}
