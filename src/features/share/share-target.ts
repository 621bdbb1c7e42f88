import { EntryType } from '@/services/api/types/enums';
import { ShareEntryType, ShareScene, type ShareSnapshot } from '@/services/api/types/share';

/** The content that a share link points to. */
export type ShareTarget =
  | { type: 'article'; entryId: string; channelId: string }
  | { type: 'topic'; topicId: string }
  | { type: 'daily'; dailyId: string }
  | { type: 'channel'; channelId: string }
  | { type: 'subscription' }
  | { type: 'unsupported' };

export function resolveShareTarget(snapshot: ShareSnapshot): ShareTarget {
  const { entry_id = '', entry_type, share_scene, meta } = snapshot;
  const article = {
    type: 'article',
    entryId: meta?.entry_id || entry_id,
    channelId: meta?.channel_id || snapshot.channel_id || '',
  } as const;
  const topic = { type: 'topic', topicId: meta?.topic_id || entry_id } as const;

  if (entry_type === ShareEntryType.Article) return article;
  if (entry_type === ShareEntryType.Topic) return topic;
  switch (share_scene) {
    case ShareScene.Article:
      return article;
    case ShareScene.ChannelTopic:
      return topic;
    case ShareScene.ChannelDaily:
      return { type: 'daily', dailyId: meta?.daily_id || entry_id };
    case ShareScene.ChannelDetail:
      return { type: 'channel', channelId: meta?.channel_id || entry_id };
    case ShareScene.ChannelList:
      return { type: 'subscription' };
    default:
      return { type: 'unsupported' };
  }
}

export function getAppRouteBySnapshot(snapshot: ShareSnapshot, shareId: string) {
  const target = resolveShareTarget(snapshot);
  const fromShare = 'true';
  switch (target.type) {
    case 'article': {
      const { entryId, channelId } = target;
      const params = { entryId, ...(channelId && { channelId }), fromShare };
      return { pathname: '/article-detail', params } as const;
    }
    case 'topic':
      return {
        pathname: '/topic-detail',
        params: { topic_id: target.topicId, fromShare },
      } as const;
    case 'daily':
      return { pathname: '/daily-detail', params: { dailyId: target.dailyId, fromShare } } as const;
    case 'channel':
      return {
        pathname: '/channel-detail',
        params: { channel_id: target.channelId, fromShare },
      } as const;
    case 'subscription':
      // The snapshot doesn't name the user who shared the list. `share_id` tells the server.
      return { pathname: '/channel-list', params: { share_id: shareId, fromShare } } as const;
    case 'unsupported':
      return null;
  }
}

type Query = Record<string, string | undefined>;

/** Leaves out undefined values, but not empty strings. */
export function buildQuery(values: Query): string {
  return Object.entries(values)
    .flatMap(([name, value]) =>
      value === undefined ? [] : `${encodeURIComponent(name)}=${encodeURIComponent(value)}`,
    )
    .join('&');
}

/** The path and query of the shared content on the product's website. */
export function getWebPathBySnapshot(snapshot: ShareSnapshot, shareId?: string): string {
  const target = resolveShareTarget(snapshot);
  const query = buildQuery({ shareId });
  switch (target.type) {
    case 'article': {
      const channelId = target.channelId || undefined;
      return `/article/${encodeURIComponent(target.entryId)}?${buildQuery({ shareId, channelId })}`;
    }
    case 'topic':
      return `/topic/${encodeURIComponent(target.topicId)}?${query}`;
    case 'daily':
      return `/daily/${encodeURIComponent(target.dailyId)}?${query}`;
    case 'channel':
      return `/channel/${encodeURIComponent(target.channelId)}?${query}`;
    default:
      return `/${target.type}?${query}`;
  }
}

interface DeepLink {
  directPath: string;
  query: Query;
}

export function getAppDeepLinkByTarget(target: ShareTarget, shareId?: string): DeepLink | null {
  const shareParams = { fromShare: 'true', shareId };
  switch (target.type) {
    case 'article': {
      const { entryId, channelId } = target;
      const entryType = String(EntryType.Web);
      return {
        directPath: 'article-detail',
        query: { entryId, entryType, channelId, ...shareParams },
      };
    }
    case 'topic':
      return { directPath: 'topic-detail', query: { topic_id: target.topicId, ...shareParams } };
    case 'daily':
      return { directPath: 'daily-detail', query: { dailyId: target.dailyId, ...shareParams } };
    case 'channel':
      return {
        directPath: 'channel-detail',
        query: { channel_id: target.channelId, ...shareParams },
      };
    case 'subscription':
      return { directPath: 'my-subscriptions', query: shareParams };
    case 'unsupported':
      return null;
  }
}
