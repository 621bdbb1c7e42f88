import { useMutation, useQuery } from '@tanstack/react-query';

import {
  createArticleShareLink,
  createChannelShareLink,
  createDailyShareLink,
  createShareImage,
  createShareLink,
  createSubscriptionShareLink,
  createTopicShareLink,
  getShareSnapshot,
} from '@/services/api/share';
import type { ShareLinkRequest, ShareScene } from '@/services/api/types/share';
import type { EntryType } from '@/services/api/types/enums';

import { queryKeys } from './keys';

const FRESH = 300_000;

export interface SharedArticle {
  entryId: string;
  channelId?: string;
  contentEntryType?: EntryType;
  /** Of an article gathered from several sources: its id and its first source. */
  multiId?: string;
  firstEntryId?: string;
  firstEntryType?: EntryType;
}

export function useCreateArticleShareLink() {
  return useMutation({
    mutationFn: (article: SharedArticle) =>
      createArticleShareLink(
        article.entryId,
        article.channelId,
        article.contentEntryType,
        article.multiId,
        article.firstEntryId,
        article.firstEntryType,
      ),
  });
}

export function useCreateTopicShareLink() {
  return useMutation({
    mutationFn: ({ topicId }: { topicId: string }) => createTopicShareLink(topicId),
  });
}

export function useCreateDailyShareLink() {
  return useMutation({
    mutationFn: ({ dailyId }: { dailyId: string }) => createDailyShareLink(dailyId),
  });
}

export function useCreateChannelShareLink() {
  return useMutation({
    mutationFn: ({ channelId }: { channelId: string }) => createChannelShareLink(channelId),
  });
}

export function useCreateSubscriptionShareLink() {
  return useMutation({ mutationFn: () => createSubscriptionShareLink() });
}

export function useCreateShareLink() {
  return useMutation({ mutationFn: (request: ShareLinkRequest) => createShareLink(request) });
}

export function useShareSnapshot(shareId?: string) {
  return useQuery({
    queryKey: queryKeys.share.snapshot(shareId ?? ''),
    queryFn: async () => (shareId ? getShareSnapshot({ share_id: shareId }) : null),
    enabled: Boolean(shareId),
    staleTime: FRESH,
  });
}

/** Pictures of the shared thing, made by the server in several colour themes. */
export function useShareImage(scene?: ShareScene, entryId?: string, entryType?: number) {
  return useQuery({
    queryKey: queryKeys.share.image(scene ?? 0, entryId ?? '', entryType ?? 0),
    queryFn: async () => {
      if (!scene || !entryId || !entryType)
        throw new Error('scene, entry id and type are required');
      return createShareImage({
        share_scene: scene,
        format: 1,
        entry_id: entryId,
        entry_type: entryType,
      });
    },
    enabled: Boolean(scene && entryId && entryType),
    staleTime: FRESH,
  });
}
