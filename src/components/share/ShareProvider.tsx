import { useNavigationContainerRef } from 'expo-router';
import { createContext, type ReactNode, use, useEffect, useRef, useState } from 'react';

import { EntryType } from '@/services/api/types/enums';
import { ShareEntryType, ShareScene } from '@/services/api/types/share';
import {
  useCreateArticleShareLink,
  useCreateChannelShareLink,
  useCreateDailyShareLink,
  useCreateTopicShareLink,
  type SharedArticle,
} from '@/services/query/share';
import { Deferred } from '@/ui/Deferred';

import { ShareSheet, type ShareSheetContent, type ShareSheetHandle } from './ShareSheet';
import { toastShareFailed } from './toast-share-failed';

interface SharedTexts {
  title: string;
  description: string;
  imageUrl?: string;
  shareScene?: ShareScene;
}

export type ShareRequest = SharedTexts &
  (
    | ({ type: 'article' } & SharedArticle)
    | { type: 'topic'; topicId: string }
    | { type: 'daily'; dailyId: string; showCopyText?: boolean }
    | { type: 'channel'; channelId: string }
  );

interface ShareContextValue {
  /** Creates the link and opens the share sheet. Shows a toast if that fails. */
  share: (request: ShareRequest) => Promise<void>;
  isLoading: boolean;
}

const ShareContext = createContext<ShareContextValue | null>(null);

const getRouteKey = (container?: { getCurrentRoute(): unknown }) =>
  (container?.getCurrentRoute() as { key: string } | undefined)?.key;

/** Renders one share sheet, which any screen can open with `useShareContext`. */
export function ShareProvider({ children }: { children: ReactNode }) {
  const sheet = useRef<ShareSheetHandle>(null);
  const [content, setContent] = useState<ShareSheetContent | null>(null);
  const { createContent, isLoading } = useCreateContent();
  const container = useNavigationContainerRef();

  // Wait one frame, so that the sheet opens with the new content.
  useEffect(() => {
    if (!content) return;
    const frame = requestAnimationFrame(() => sheet.current?.present());
    return () => cancelAnimationFrame(frame);
  }, [content]);

  const share = async (request: ShareRequest) => {
    const routeKey = getRouteKey(container);
    try {
      const created = await createContent(request);
      // Don't open the sheet if the user has gone to another page.
      if (getRouteKey(container) === routeKey) setContent(created);
    } catch (error) {
      toastShareFailed(error);
    }
  };

  return (
    <ShareContext value={{ share, isLoading }}>
      {children}
      <Deferred atOnce={!!content}>
        <ShareSheet ref={sheet} title="" description="" url="" {...content} />
      </Deferred>
    </ShareContext>
  );
}

export function useShareContext(): ShareContextValue {
  const context = use(ShareContext);
  if (!context) throw new Error('useShareContext must be used within ShareProvider');
  return context;
}

function useCreateContent() {
  const article = useCreateArticleShareLink();
  const topic = useCreateTopicShareLink();
  const daily = useCreateDailyShareLink();
  const channel = useCreateChannelShareLink();

  const createContent = async (request: ShareRequest): Promise<ShareSheetContent> => {
    const { title, description, imageUrl, shareScene } = request;
    const texts = { title, description, imageUrl };
    switch (request.type) {
      case 'article': {
        const isMultiSource = request.contentEntryType === EntryType.Multi;
        return {
          ...texts,
          url: (await article.mutateAsync(request)).share_url,
          entryId: request.multiId || request.entryId,
          entryType: isMultiSource ? ShareEntryType.Multi : ShareEntryType.Article,
          shareScene: shareScene ?? ShareScene.Article,
          shareType: 'article',
        };
      }
      case 'topic':
        return {
          ...texts,
          url: (await topic.mutateAsync(request)).share_url,
          entryId: request.topicId,
          entryType: ShareEntryType.Topic,
          shareScene: shareScene ?? ShareScene.ChannelTopic,
          shareType: 'topic',
          showGenerateImage: false,
          showCopyText: false,
        };
      case 'daily':
        return {
          ...texts,
          url: (await daily.mutateAsync(request)).share_url,
          entryId: request.dailyId,
          entryType: ShareEntryType.Daily,
          shareScene: shareScene ?? ShareScene.ChannelDaily,
          shareType: 'daily',
          showCopyText: request.showCopyText,
        };
      case 'channel':
        return {
          ...texts,
          url: (await channel.mutateAsync(request)).share_url,
          entryId: request.channelId,
          entryType: ShareEntryType.Subscription,
          shareScene: shareScene ?? ShareScene.ChannelDetail,
          shareType: 'article',
          showGenerateImage: false,
          showCopyText: false,
        };
    }
  };

  const isLoading = [article, topic, daily, channel].some(({ isPending }) => isPending);
  return { createContent, isLoading };
}
