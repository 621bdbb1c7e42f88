import { publicClient, tidewickClient } from '@/services/http/clients';
import { API_HOSTS } from '@/services/http/environment';

import { EntryType } from './types/enums';
import {
  ShareEntryType,
  ShareScene,
  type ShareImageRequest,
  type ShareImagesResponse,
  type ShareLink,
  type ShareLinkRequest,
  type ShareSnapshot,
} from './types/share';

const CREATE_PATH = '/api/tidewick/v1/share/link/create';

export async function createShareLink(request: ShareLinkRequest): Promise<ShareLink> {
  const link = await publicClient.post<Partial<ShareLink> | null>(CREATE_PATH, {
    entry_id: request.entry_id,
    entry_type: request.entry_type,
    source: request.source ?? 'app',
    lang: request.lang ?? 'zh',
    format: request.format ?? 0,
    topic_id: request.topic_id || undefined,
    daily_id: request.daily_id || undefined,
    multi_id: request.multi_id || undefined,
    first_entry_id: request.first_entry_id || undefined,
    first_entry_type: request.first_entry_type,
    content_display_mode: request.content_display_mode,
    channel_id: request.channel_id || undefined,
    share_scene: request.share_scene || undefined,
    meta: request.meta,
    content_entry_type: request.content_entry_type,
  });
  const { share_url, share_id } = link ?? {};
  if (share_url) return { share_url, share_id };
  if (!share_id) throw new Error('创建分享链接失败: 缺少 share_url/share_id');
  // Recipients open the production site, whatever environment this app uses.
  return { share_url: `${API_HOSTS.prod.h5}/s/${share_id}`, share_id };
}

export function createArticleShareLink(
  entryId: string,
  channelId?: string,
  contentEntryType?: EntryType,
  multiId?: string,
  firstEntryId?: string,
  firstEntryType?: EntryType,
) {
  if (contentEntryType !== EntryType.Multi || !multiId) {
    return createShareLink({
      entry_id: entryId,
      entry_type: ShareEntryType.Article,
      channel_id: channelId,
    });
  }
  return createShareLink({
    share_scene: ShareScene.Article,
    multi_id: multiId,
    first_entry_id: firstEntryId || entryId,
    first_entry_type: firstEntryType || EntryType.Web,
    channel_id: channelId,
  });
}

export function createTopicShareLink(topicId: string) {
  return createShareLink({
    entry_id: topicId,
    entry_type: ShareEntryType.Topic,
    share_scene: ShareScene.ChannelTopic,
    topic_id: topicId,
    meta: { topic_id: topicId },
  });
}

export function createDailyShareLink(dailyId: string) {
  return createShareLink({
    entry_id: dailyId,
    entry_type: ShareEntryType.Daily,
    share_scene: ShareScene.ChannelDaily,
    daily_id: dailyId,
    meta: { daily_id: dailyId },
  });
}

/** Creates a link to the user's subscription list. */
export function createSubscriptionShareLink() {
  return createShareLink({
    entry_id: '',
    entry_type: ShareEntryType.Subscription,
    share_scene: ShareScene.ChannelList,
  });
}

export function createChannelShareLink(channelId: string) {
  return createShareLink({
    entry_id: channelId,
    entry_type: ShareEntryType.Subscription,
    share_scene: ShareScene.ChannelDetail,
    meta: { channel_id: channelId },
  });
}

export function getShareSnapshot({ share_id }: { share_id: string }) {
  return publicClient.post<ShareSnapshot>('/api/tidewick/v1/share/link/get', { share_id });
}

/** Returns generated images of the shared content, one for each colour theme. */
export function createShareImage({ share_scene, format, entry_id, entry_type }: ShareImageRequest) {
  return publicClient.post<ShareImagesResponse>(CREATE_PATH, {
    share_scene,
    format,
    source: 'app',
    entry_id,
    entry_type,
  });
}

export function shareCopy(shareId: string, body?: unknown) {
  return tidewickClient.post(`/api/share/link/copy?share_id=${encodeURIComponent(shareId)}`, body);
}
