import { useEffect, useRef, useState } from 'react';

import { articleCard, articleEntity, type FeedViewStyle } from '@/components/cards/card-analytics';
import { isRead } from '@/components/cards/feed-entry';
import { useCardViewTracking } from '@/components/cards/use-card-view-tracking';
import { onLeaveForeground } from '@/platform/foreground';
import { ReadMode } from '@/services/api/types/enums';
import type { FeedEntry } from '@/services/api/types/feed';
import { useFeedHelpers, type ReadFilter } from '@/services/query/feed';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useReadingPreferences } from '@/shell/reading-preferences/use-reading-preferences';
import type { ConfirmOptions } from '@/ui/use-confirm-dialog';

import { FeedViews } from './feed-views';

interface ReadMarksOptions {
  channelId: string;
  /** Only for a group. */
  channelIds?: string[];
  filter: ReadFilter;
  entries: FeedEntry[];
  viewStyle: FeedViewStyle;
  isActive: boolean;
  /** Called with the first visible article, or with the current card. */
  savePosition: (entryId: string) => void;
  confirm: (question: ConfirmOptions) => void;
}

/**
 * Marks the articles of a feed as read, by the menu or while scrolling, and reports what the user
 * has seen.
 */
export function useReadMarks(options: ReadMarksOptions) {
  const { channelId, channelIds, filter, entries, viewStyle, isActive, savePosition, confirm } =
    options;
  const { capture } = useAnalytics();
  const { preferences } = useReadingPreferences();
  const feedHelpers = useFeedHelpers();
  const [views] = useState(() => new FeedViews());

  useEffect(() => {
    views.setPage({
      viewStyle,
      entries,
      marksWhileScrolling: preferences.autoMarkReadOnScroll,
      reportRead: (seen) => feedHelpers.reportRead(seen, ReadMode.Exposure, channelId),
      markAsRead: feedHelpers.markMultipleAsRead,
      reportView: (view) => capture('card_viewed', { ...view }),
      savePosition,
    });
  });
  useEffect(() => () => views.leave(), [views, channelId]);
  useEffect(() => views.setCurrent(isActive), [views, isActive, channelId]);
  useEffect(() => () => views.flushTimings(), [views, viewStyle]);
  useEffect(() => onLeaveForeground(() => views.flushTimings()), [views]);

  const cardTracking = useCardViewTracking((index) => {
    const entry = entries[index];
    return (
      entry && {
        card_info: articleCard('large', index),
        source: 'subscription',
        content_entity: articleEntity(entry),
      }
    );
  });
  /** Index of the current card in the large-card view. */
  const cardIndex = useRef<number>(undefined);
  useEffect(() => {
    if (cardIndex.current !== undefined) views.onCardShown(cardIndex.current);
  }, [views, entries]);

  const indexOf = (entryId: string) => entries.findIndex((entry) => entry.entry_id === entryId);
  /**
   * Marks the articles above or below the given one as read. Takes an id, because the article's
   * index may have changed since the long press.
   */
  const markSide = (entryId: string, mode: ReadMode.BatchAbove | ReadMode.BatchBelow) => {
    const index = indexOf(entryId);
    const entry = entries[index];
    if (!entry) return;
    if (mode === ReadMode.BatchAbove) feedHelpers.markAboveAsRead(entries, index);
    else feedHelpers.markBelowAsRead(entries, index);
    feedHelpers.reportRead([entry], mode, channelId, channelIds);
  };

  return {
    views,
    /** Call it with the first card when the stack mounts. */
    onStackShown: (index: number) => {
      cardIndex.current = index;
      cardTracking.onIndexChange(index);
    },
    /** Call it when the stack shows another card. */
    onCardChange: (previous: number, next: number) => {
      cardIndex.current = next;
      cardTracking.onIndexChange(next);
      views.onCardChange(previous, next);
    },
    /** Marks an article as read in the cache only: the article screen reports it to the server. */
    markOpened: (entry: FeedEntry) => {
      if (!isRead(entry)) feedHelpers.markAsRead(channelId, filter, entry.entry_id);
    },
    markOne: (entryId: string) => {
      const entry = entries[indexOf(entryId)];
      if (!entry || isRead(entry)) return;
      feedHelpers.markAsRead(channelId, filter, entryId);
      feedHelpers.reportRead([entry], ReadMode.Exposure, channelId);
    },
    markAbove: (entryId: string) => markSide(entryId, ReadMode.BatchAbove),
    markBelow: (entryId: string) => markSide(entryId, ReadMode.BatchBelow),
    markAll: () => {
      const [first] = entries;
      if (!first) return;
      capture('subscription_tab_action', { subscription_tab_action: 'mark_all_read_clicked' });
      confirm({
        title: '是否全部标为已读?',
        message: '',
        confirmText: '确定',
        onConfirm: async () => {
          feedHelpers.markAllAsRead(channelId, filter);
          if (filter === 'unread') await feedHelpers.emptyFeed(channelId, filter);
          feedHelpers.reportRead([first], ReadMode.Manual, channelId);
          feedHelpers.reportRead([first], ReadMode.BatchBelow, channelId, channelIds);
        },
      });
    },
  };
}
