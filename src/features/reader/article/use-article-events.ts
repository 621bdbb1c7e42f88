import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';

import { EntryType, ParamsSource } from '@/services/api/types/enums';
import { useAnalytics } from '@/shell/analytics/analytics';

import type { ArticleParams } from './article-params';

/** Analytics names of the screens that open articles. */
const REFERRERS: Record<ParamsSource, string> = {
  [ParamsSource.Home]: 'home',
  [ParamsSource.Subscription]: 'subscription',
  [ParamsSource.Discover]: 'discover',
  [ParamsSource.Profile]: 'profile',
  [ParamsSource.Push]: 'push',
  [ParamsSource.Recommendation]: 'recommendation',
  [ParamsSource.ChannelDetail]: 'channel_detail',
  [ParamsSource.ChannelManagement]: 'channel_management',
  [ParamsSource.ArticleDetail]: 'article_detail',
  [ParamsSource.TopicDetail]: 'topic_detail',
  [ParamsSource.TopicLoadpage]: 'topic_loadpage',
  [ParamsSource.DailyDetail]: 'daily_detail',
  [ParamsSource.Search]: 'search',
  [ParamsSource.Settings]: 'settings',
  [ParamsSource.CustomBriefDetail]: 'custom_brief_detail',
};

/** Values of the analytics property `loadpage_action`. */
export type ArticleAction =
  | 'read_original_clicked'
  | 'original_word_count_clicked'
  | 'expand_collapse_toggled'
  | 'bookmarked'
  | 'channel_subscribed'
  | 'channel_detail_clicked'
  | 'exclusive_inspiration_clicked'
  | 'my_intro_entered';

export type TrackAction = (action: ArticleAction) => void;

/**
 * Reports the article view and its duration, and returns a function that reports user actions.
 * `title` is undefined until the article has loaded; `getProgress` returns the reading progress in
 * percent.
 */
export function useArticleEvents(
  { entityId, entryType, channelId, source }: ArticleParams,
  title: string | undefined,
  getProgress: () => number,
): TrackAction {
  const { capture } = useAnalytics();
  const isFocused = useIsFocused();
  const openedAtRef = useRef(0);
  const viewedRef = useRef(false);

  const buildEntity = (type: 'article' | 'multi_article') => ({
    entity_type: type,
    entity_id: entityId,
    entity_title: title ?? '',
    ...(channelId !== undefined && { channel_id: channelId }),
  });
  const buildContentEntity = () =>
    buildEntity(entryType === EntryType.Multi ? 'multi_article' : 'article');

  useEffect(() => {
    openedAtRef.current = Date.now();
  }, []);

  const reportView = useEffectEvent(() => {
    if (viewedRef.current) return;
    viewedRef.current = true;
    const referrer = REFERRERS[source] ?? REFERRERS[ParamsSource.Subscription];
    capture('content_viewed', { content_entity: buildContentEntity(), referrer });
  });
  const hasArrived = title !== undefined;
  useEffect(() => {
    if (hasArrived) reportView();
  }, [hasArrived]);

  const reportDuration = useEffectEvent(() => {
    if (!viewedRef.current) return;
    capture('content_duration', {
      content_entity: buildContentEntity(),
      consume_detail: {
        duration: Date.now() - openedAtRef.current,
        progress: Math.min(100, Math.max(0, getProgress())),
      },
    });
  });
  useEffect(() => {
    if (isFocused) return () => reportDuration();
  }, [isFocused]);

  return (loadpage_action) => {
    if (!hasArrived) return;
    capture('article_loadpage_interacted', {
      loadpage_action,
      content_entity: buildEntity('article'),
    });
  };
}
