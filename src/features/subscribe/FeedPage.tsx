import { useRouter } from 'expo-router';
import { memo, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { articleCard, articleEntity, type FeedViewStyle } from '@/components/cards/card-analytics';
import { isRead } from '@/components/cards/feed-entry';
import { FeedSkeleton } from '@/components/cards/FeedSkeleton';
import { useOpenArticle } from '@/components/cards/open-article';
import { ChannelFilterHint } from '@/components/channel/ChannelFilterHint';
import { ChannelStatusSheet } from '@/components/channel/ChannelStatusSheet';
import { useChannelStatus } from '@/components/channel/use-channel-status';
import { toastIfOffline } from '@/components/loading/try-again';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { impact } from '@/platform/haptics';
import type { FeedEntry } from '@/services/api/types/feed';
import { useArticlePrefetch } from '@/services/query/articles';
import { useFeedHelpers, useSubscriptionFeed, type ReadFilter } from '@/services/query/feed';
import { joinPages } from '@/services/query/paging';
import { useAnalytics } from '@/shell/analytics/analytics';
import { openLoginModal } from '@/shell/auth/login-modal';
import { useAuth } from '@/shell/auth/use-auth';
import { useFeedPlaylist } from '@/shell/player/player';
import type { BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { hiddenFromScreenReaderIf } from '@/ui/CoveredBySheets';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';

import { EmptyFeed, EmptyStack } from './EmptyFeed';
import { FailedFeed } from './FailedFeed';
import { FeedHeader } from './FeedHeader';
import { FeedList } from './FeedList';
import type { HeaderMotion } from './header-motion';
import { LargeCardFeed } from './LargeCardFeed';
import type { ReadingPosition } from './reading-position';
import { ReadStatusPopover } from './ReadStatusPopover';
import { useFeedRefresh } from './use-feed-refresh';
import { useFeedRestart } from './use-feed-restart';
import { useFilterLoadingToast } from './use-filter-loading-toast';
import { useReadMarks } from './use-read-marks';

export interface FeedPageProps {
  /** Id of the channel or the group, or "all" for all subscriptions. */
  channelId: string;
  /** Ids of the group's channels; undefined if this isn't a group. */
  channelIds?: string[];
  name?: string;
  filter: ReadFilter;
  viewStyle: FeedViewStyle;
  /** Whether this is the visible page. Only the visible page loads its feed. */
  isActive: boolean;
  header: HeaderMotion;
  readingPosition: ReadingPosition;
  /** Height available for a stack of large cards. */
  stackHeight: number;
  /** Opens the channel menu, which replaces the channel strip in the large-card view. */
  onOpenChannels: () => void;
}

/**
 * The feed of a channel, a group or all subscriptions, newest first. This wrapper is the only part
 * inside `memo`, because directly inside a `memo` component `useEffectEvent` keeps the values of
 * the first render (React 19.2.3).
 */
export const FeedPage = memo(function FeedPage(props: FeedPageProps) {
  return <Feed {...props} />;
});

function Feed({
  channelId,
  channelIds,
  name = '全部订阅',
  filter,
  viewStyle,
  isActive,
  header,
  readingPosition,
  stackHeight,
  onOpenChannels,
}: FeedPageProps) {
  const colors = useColors();
  const router = useRouter();
  const openArticle = useOpenArticle('subscriptions');
  const { capture } = useAnalytics();
  const { isLoggedIn } = useAuth();
  const { prefetch } = useArticlePrefetch();
  const { restartFeed, trimToFirstPage, invalidateSubscriptions } = useFeedHelpers();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const statusSheet = useRef<BottomSheetModalHandle>(null);
  const [pressed, setPressed] = useState<{ entryId: string; touchY: number }>();

  const isGroup = channelIds !== undefined;
  const singleId = isGroup || channelId === 'all' ? undefined : channelId;

  const feed = useSubscriptionFeed(channelId, filter, isActive, channelIds);
  const pages = feed.data?.pages;
  const entries = joinPages(
    pages,
    ({ feed_list }) => feed_list,
    ({ entry_id }) => entry_id,
  );
  useRefetchIfMissing(isActive && !feed.data && !feed.isFetching, feed.refetch);
  useFilterLoadingToast(filter, isActive, feed.isFetching);

  const feedName = `${channelId}-${filter}`;
  const isAtTop = () => readingPosition.indexIn(feedName, entries) === 0;
  const refresh = useFeedRefresh(feed, {
    isActive,
    isAtTop,
    prepare: async () => {
      await trimToFirstPage(channelId, filter);
      // Also updates the dots for new articles in the channel strip.
      if (channelId === 'all') invalidateSubscriptions();
    },
  });
  const restartCount = useFeedRestart({
    feedName,
    isActive,
    keepsPosition: () => !isAtTop(),
    reload: () => {
      refresh.markFresh();
      return restartFeed(channelId, filter);
    },
  });

  const channel = useChannelStatus(singleId, {
    newest: entries[0],
    loadedAt: feed.dataUpdatedAt,
  });
  const marks = useReadMarks({
    channelId,
    channelIds,
    filter,
    entries,
    viewStyle,
    isActive,
    savePosition: (entryId) => {
      readingPosition.save(feedName, entryId);
      refresh.refetchIfOutdated();
    },
    confirm,
  });
  // Destructured, because `marks` changes with every loaded page: callbacks that depend on it would
  // re-render all rows.
  const { markOpened, views } = marks;
  const { startPlaylist } = useFeedPlaylist(entries, channelId, channelIds, pages?.at(-1)?.cursor);

  const open = (entry: FeedEntry) => {
    const entryChannel = entry.channel?.channel_id ?? '';
    capture('card_interacted', {
      card_info: articleCard(viewStyle, views.indexOf(entry.entry_id)),
      source: 'subscription',
      article_card_interaction: 'card_clicked',
      content_entity: articleEntity(entry),
    });
    prefetch(entry.entry_id, entryChannel);
    markOpened(entry);
    openArticle(entry);
  };
  const showMenu = (entry: FeedEntry, touchY: number) => {
    impact('light');
    setPressed({ entryId: entry.entry_id, touchY });
  };
  const pressedIndex = entries.findIndex(({ entry_id }) => entry_id === pressed?.entryId);
  const pressedEntry = entries[pressedIndex];
  // If the article disappears from the feed, close its menu for good, or it would open again when
  // the article reappears.
  if (pressed && !pressedEntry) setPressed(undefined);
  const markPressed = (mark: (entryId: string) => void) => () => pressed && mark(pressed.entryId);

  const { status } = channel;
  const hasFeed = entries.length > 0;
  /** Whether to show the skeleton. Except for a stack, it includes the feed's header. */
  const isLoading = !feed.data && (feed.isFetching || !isActive);
  const isStack = viewStyle === 'large';
  const shared = {
    entries,
    getStartIndex: () => readingPosition.indexIn(feedName, entries),
    isActive,
    refresh,
    nextPage: feed,
    onPress: open,
    onLongPress: showMenu,
  };
  let content = (
    <FeedList
      // Remounts the list: at the top for another filter or after a restart, at the same article
      // for another view style.
      key={`${filter}-${viewStyle}-${restartCount}`}
      {...shared}
      viewStyle={viewStyle}
      header={header}
      views={views}
      currentChannelId={channelId}
      isGroup={isGroup}
      empty={
        isStack ? (
          <EmptyStack height={stackHeight} />
        ) : (
          <EmptyFeed filter={filter} channel={channel.channel} groups={channel.filterGroups} />
        )
      }
    />
  );
  if (isStack && hasFeed) {
    content = (
      <LargeCardFeed
        key={filter}
        {...shared}
        height={stackHeight}
        onShow={marks.onStackShown}
        onCardChange={marks.onCardChange}
      />
    );
  }
  if (isLoading) content = <FeedSkeleton viewStyle={viewStyle} containerHeight={stackHeight} />;
  else if (!feed.data) {
    const background = viewStyle === 'list' ? colors.bg_modal : colors.bg_default;
    content = (
      <View style={[styles.page, { backgroundColor: background }]}>
        <FailedFeed isActive={isActive} header={header} onRetry={feed.refetch} />
      </View>
    );
  }

  return (
    <View
      {...hiddenFromScreenReaderIf(!isActive)}
      style={[styles.page, { backgroundColor: colors.bg_default }]}
    >
      {(isStack || !isLoading) && (
        <FeedHeader
          viewStyle={viewStyle}
          onTitlePress={onOpenChannels}
          title={name}
          isGroup={isGroup}
          onMarkAllRead={marks.markAll}
          onPlayPress={() => {
            if (!isLoggedIn) openLoginModal(router);
            else if (!toastIfOffline()) void startPlaylist(views.firstVisibleId);
          }}
          onChannelNamePress={
            singleId
              ? () =>
                  router.push({
                    pathname: '/channel-detail',
                    params: { channel_id: singleId, channel_name: name },
                  })
              : undefined
          }
          hint={
            hasFeed &&
            !isStack &&
            channel.channel && (
              <ChannelFilterHint
                channel={channel.channel}
                groups={channel.filterGroups}
                variant="feed"
                showUpdateCountFallback
              />
            )
          }
          statusBadge={
            status && (
              <Pressable
                accessibilityRole="button"
                accessibilityLabel={status.title}
                hitSlop={8}
                onPress={() => statusSheet.current?.present()}
              >
                <IconSymbol
                  name="exclamationmark.circle.fill"
                  size={14}
                  color={colors.error_color_6}
                />
              </Pressable>
            )
          }
        />
      )}
      {content}
      {ConfirmDialogHolder}
      <ReadStatusPopover
        visible={pressedEntry !== undefined}
        touchY={pressed?.touchY}
        isFirst={pressedIndex === 0}
        isRead={pressedEntry && isRead(pressedEntry)}
        onMarkAboveAsRead={markPressed(marks.markAbove)}
        onMarkAsRead={markPressed(marks.markOne)}
        onMarkBelowAsRead={markPressed(marks.markBelow)}
        onClose={() => setPressed(undefined)}
      />
      {singleId && (
        <ChannelStatusSheet
          ref={statusSheet}
          status={status}
          activating={channel.activating}
          onActivate={channel.activate}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
});
