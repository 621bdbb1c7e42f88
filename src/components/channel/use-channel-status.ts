import { ChannelLevel } from '@/services/api/types/channels';
import type { FeedEntry } from '@/services/api/types/feed';
import { useChannelDetail, useChannelDiagnosis } from '@/services/query/channels';

import { resolveChannelStatus } from './channel-status';
import { parseFilterGroups } from './filter-groups';
import { useChannelActivation } from './use-channel-activation';

/** In seconds. If the newest article is older, the app asks the server for the reason. */
const LONG_SILENCE = 7 * 24 * 60 * 60;

function hasNoRecentArticle(newest: FeedEntry | undefined, now: number): boolean {
  return !newest || Boolean(newest.pub_time && now - newest.pub_time > LONG_SILENCE);
}

/** Status of a single channel's page. Without an id (a page that combines channels) it is empty. */
export function useChannelStatus(
  channelId: string | undefined,
  feed: { newest?: FeedEntry; loadedAt: number },
) {
  const detail = useChannelDetail(channelId, Boolean(channelId));
  const channel = channelId ? detail.data : undefined;
  const needsDiagnosis =
    feed.loadedAt > 0 &&
    !detail.isLoading &&
    channel?.channel_level !== ChannelLevel.LevelC &&
    hasNoRecentArticle(feed.newest, Math.floor(feed.loadedAt / 1000));
  const diagnosis = useChannelDiagnosis(channelId ?? '', Boolean(channelId) && needsDiagnosis);
  const activation = useChannelActivation(channelId);

  return {
    detail,
    channel,
    filterGroups: parseFilterGroups(channel?.condition_groups),
    status: channelId
      ? resolveChannelStatus({
          channelLevel: channel?.channel_level,
          diagnosis: needsDiagnosis ? diagnosis.data : undefined,
          activated: activation.activated,
        })
      : undefined,
    ...activation,
  };
}
