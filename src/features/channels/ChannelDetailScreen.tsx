/*
 * Shows one channel with its header, subscription buttons and an endless list of articles. Two
 * queries feed the screen: the paged feed fills the list, and the channel's details fill the
 * header, where `useChannelStatus` also takes the newest entry into account. Either one can arrive
 * or fail first, so much of the code decides which loading state is shown and what its retry
 * fetches. Presses open a sheet, start a task or navigate, and changes made in the settings sheet
 * come back through `reload`. The scroll position and header height are shared with the navigation
 * bar.
 */
import { Stack, useRouter } from 'expo-router';
import { type ComponentType, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FeedItem } from '@/components/cards/FeedItem';
import { articleRoute } from '@/components/cards/open-article';
import { dropUnchangedCopy } from '@/components/channel/channel-draft';
import { ChannelCounts } from '@/components/channel/ChannelCounts';
import { ChannelFeedbackSheet } from '@/components/channel/ChannelFeedbackSheet';
import { ChannelFilterHint } from '@/components/channel/ChannelFilterHint';
import { ChannelSettingsModal } from '@/components/channel/ChannelSettingsModal';
import { PushPop } from '@/components/channel/PushPop';
import { useChannelStatus } from '@/components/channel/use-channel-status';
import { useSubscriptionToggle } from '@/components/channel/use-subscription-toggle';
import { LoadState } from '@/components/loading/LoadState';
import { NextPageState } from '@/components/loading/NextPageState';
import { useNextPage } from '@/components/loading/use-next-page';
import { useRefetchOnReturn } from '@/components/loading/use-refetch-on-return';
import { useRouteParams } from '@/platform/navigation/route-params';
import { FlashList, type FlashListProps } from '@/platform/scrolling/flash-list';
import type { FeedEntry } from '@/services/api/types/feed';
import { useArticlePrefetch } from '@/services/query/articles';
import { useChannelFeed } from '@/services/query/feed';
import { joinPages } from '@/services/query/paging';
import { DEFAULT_CHANNEL_AVATAR_URL } from '@/settings';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { remountOnAccountChange } from '@/shell/auth/remount-on-account-change';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import type { BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { useSuccessBanner } from '@/ui/success-banner';
import { useColors } from '@/ui/theme';
import { useScreenTask } from '@/ui/use-screen-task';

import { ChannelActions } from './ChannelActions';
import { ChannelFeedEmptyState } from './ChannelFeedEmptyState';
import { ChannelHeader } from './ChannelHeader';
import { ChannelNavBar } from './ChannelNavBar';
import { ChannelStatusBar } from './ChannelStatusBar';
import { SourceListSheet } from './SourceListSheet';

/**
 * `createAnimatedComponent` can't carry over the type parameter of `FlashList`, so the cast fixes
 * it to `FeedEntry`. It has to stay at module level: a new component on each render would remount
 * the whole list.
 */
const FeedScroller = Animated.createAnimatedComponent(
  FlashList as ComponentType<FlashListProps<FeedEntry>>,
);

/** A channel's details, the buttons for its subscription, and its articles. */
export const ChannelDetailScreen = remountOnAccountChange(ChannelDetail);

function ChannelDetail() {
  useTrackPageName('channel_detail');
  const params = useRouteParams<
    | 'channel_id'
    /** Name and icon from the previous screen, shown until the channel has loaded. */
    | 'channel_name'
    | 'channel_icon'
    | 'from_create'
  >();
  // Without the parameter the id is an empty string, which the refetch below checks for.
  const { channel_id: channelId = '' } = params;
  const colors = useColors();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const requireLogin = useRequireLogin();
  const { prefetch } = useArticlePrefetch();
  const { toggle } = useSubscriptionToggle({ needsConfirmation: false });
  const task = useScreenTask();

  const feed = useChannelFeed(channelId);
  const loadMore = useNextPage(feed);
  // Flattens the loaded pages into one list, with `entry_id` as the identity of an entry. It has
  // no entries until the first page is there.
  const entries = joinPages(
    feed.data?.pages,
    ({ feed_list }) => feed_list,
    ({ entry_id }) => entry_id,
  );
  // `entries[0]` is undefined while the feed is empty or loading, so the status has to cope
  // without a newest entry.
  const { detail, channel, filterGroups, status, activating, activate } = useChannelStatus(
    channelId,
    { newest: entries[0], loadedAt: feed.dataUpdatedAt },
  );
  // `||` instead of `??` lets an empty name fall through too. With a loaded name of '' and 'News'
  // from the route, the title is 'News'. The icon follows the same order.
  const name = channel?.name || params.channel_name || '频道详情';
  const icon = channel?.surface_url || params.channel_icon || DEFAULT_CHANNEL_AVATAR_URL;

  const { refetch } = detail;
  // With `cancelRefetch: false`, a request that is already running is kept instead of being
  // cancelled and started again.
  const reload = () => void refetch({ cancelRefetch: false });
  // An empty `channelId` ends the callback before any request is made.
  useRefetchOnReturn((options) => channelId && refetch(options), {
    atFirst: true,
    fromBackground: true,
  });

  // The three sheets are opened through their refs, so they are rendered at all times, outside the
  // list. `PushPop` is controlled by state instead.
  const sourcesSheet = useRef<BottomSheetModalHandle>(null);
  const settingsSheet = useRef<BottomSheetModalHandle>(null);
  const feedbackSheet = useRef<BottomSheetModalHandle>(null);
  const [isPushOpen, setPushOpen] = useState(false);
  const { showBanner, BannerHolder } = useSuccessBanner({ restartsForSameText: true });

  // Shared values change without rendering React again, so scrolling doesn't render the whole list
  // for each event. `headerHeight` stays 0 until `ChannelHeader` has reported its height.
  const scrollY = useSharedValue(0);
  const headerHeight = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => scrollY.set(contentOffset.y));

  const pressSubscribe = () =>
    requireLogin(() => {
      // A subscribed channel isn't unsubscribed directly: the press opens the settings sheet,
      // which offers that. Only an unsubscribed channel reaches `toggle`, and `task.busy` then
      // drives the spinner in `ChannelActions`.
      if (channel?.has_subscribed) return settingsSheet.current?.present();
      task.run(() => toggle({ channel_id: channelId }));
    });

  // Whoever may edit the channel goes to the edit screen. Everyone else, and also the case that
  // the channel hasn't loaded, leads to the info screen, which requires a login first.
  const openSettings = () => {
    if (channel?.can_edit) {
      dropUnchangedCopy();
      router.push({
        pathname: '/edit-channel',
        params: { channelId: channel.channel_id, from_detail: '1' },
      });
    } else {
      requireLogin(() =>
        router.push({ pathname: '/channel-info', params: { channel_id: channelId } }),
      );
    }
  };

  const openArticle = (entry: FeedEntry) => {
    // An entry can name a channel of its own, which wins over the one on screen. The prefetch and
    // the route must get the same id, or the article screen could ask for something other than
    // what was prefetched.
    const entryChannel = entry.channel?.channel_id || channelId;
    prefetch(entry.entry_id, entryChannel);
    router.push(articleRoute({ ...entry, channel_id: entryChannel }, 'channel'));
  };

  // Turns off the swipe back after a channel was created. Both return branches below render it, so
  // that the gesture is also off during the first spinner.
  const screenOptions = params.from_create === '1' && (
    <Stack.Screen options={{ gestureEnabled: false }} />
  );
  // Retries don't show this spinner: it would unmount `LoadState`, which refetches whenever it
  // mounts, in an endless loop.
  const isFirstTry = feed.isFetching && !feed.data && feed.errorUpdateCount === 0;
  // If the details arrive before the feed, this branch is skipped: the header appears at once, and
  // the list area shows its own loading state.
  if (!channel && isFirstTry) {
    return (
      <View style={[styles.screen, { backgroundColor: colors.bg_modal }]}>
        {screenOptions}
        <ActivityIndicator size="large" color={colors.brand_color_6} style={styles.screen} />
      </View>
    );
  }

  // If the channel and the feed are both missing, a single `LoadState` refetches both.
  const combinedQuery = {
    isFetching: feed.isFetching || (!channel && detail.isFetching),
    // Refetches the details only if they are missing. With a loaded channel and a failed feed, a
    // retry fetches just the feed.
    refetch: () => {
      if (!channel) reload();
      void feed.refetch();
    },
  };

  // The `LoadState` for the details appears only once the feed has data. Before that, the one in
  // the empty list already covers both queries, and a second one would show the same failure
  // twice. So if both fail there is one retry, and if only the details fail it sits in the header
  // above the articles.
  const header = (
    <ChannelHeader
      name={name}
      icon={icon}
      channel={channel}
      onHeight={(height) => headerHeight.set(height)}
    >
      {channel ? (
        <>
          <ChannelCounts channel={channel} onSourcesPress={() => sourcesSheet.current?.present()} />
          {filterGroups.length > 0 && (
            <View style={styles.hint}>
              <ChannelFilterHint channel={channel} groups={filterGroups} />
            </View>
          )}
          <ChannelActions
            channel={channel}
            subscribing={task.busy}
            onSubscribePress={pressSubscribe}
            onPushPress={() => setPushOpen(true)}
            onSettingsPress={openSettings}
            onFeedbackPress={() => feedbackSheet.current?.present()}
          />
        </>
      ) : (
        feed.data && <LoadState query={detail} />
      )}
      {status && <ChannelStatusBar status={status} activating={activating} onActivate={activate} />}
    </ChannelHeader>
  );

  // The empty state appears only when a loaded feed has no entries. A feed without data shows
  // `combinedQuery` instead, so a failed request isn't mistaken for an empty channel. The index in
  // each key keeps keys unique even if an `entry_id` occurs twice.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bg_modal }]}>
      {screenOptions}
      <FeedScroller
        data={entries}
        keyExtractor={({ entry_id }, index) => `${entry_id}_${index}`}
        renderItem={({ item, index }) => (
          <FeedItem
            item={item}
            listIndex={index}
            currentChannelId={channelId}
            initialFavorited={item.has_collected}
            onPress={openArticle}
          />
        )}
        ListHeaderComponent={header}
        ListEmptyComponent={
          feed.data ? (
            <ChannelFeedEmptyState channel={channel} />
          ) : (
            <LoadState query={combinedQuery} />
          )
        }
        ListFooterComponent={
          <NextPageState
            query={feed}
            endText={entries.length > 0 ? '已展示所有内容' : undefined}
            style={styles.footer}
          />
        }
        contentContainerStyle={{ paddingBottom: bottom }}
        onEndReached={loadMore}
        onEndReachedThreshold={0.3}
        onScroll={onScroll}
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        bounces={false}
        overScrollMode="never"
      />
      <ChannelNavBar
        channelId={channel?.channel_id ?? channelId}
        name={name}
        icon={icon}
        description={channel?.description ?? ''}
        scrollY={scrollY}
        headerHeight={headerHeight}
      />
      <SourceListSheet ref={sourcesSheet} sources={channel?.info_sources ?? []} />
      <ChannelFeedbackSheet
        ref={feedbackSheet}
        channelId={channelId}
        channel={channel}
        status={status}
      />
      <ChannelSettingsModal
        ref={settingsSheet}
        channel={channel}
        onChannelUpdate={reload}
        onUnsubscribe={reload}
        onAttentionChange={(isOn) => showBanner(isOn ? '特别关注成功' : '取消特别关注成功')}
        onPrivateChange={(isPrivate) => showBanner(isPrivate ? '私密订阅成功' : '取消私密订阅成功')}
      />
      <PushPop channel={channel} visible={isPushOpen} onDismiss={() => setPushOpen(false)} />
      {BannerHolder}
    </View>
  );
}

/**
 * The minimum height of `footer` reserves its space even when it has no text to show, so the end
 * of the list doesn't jump as the paging state changes.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  hint: { paddingHorizontal: 24, paddingVertical: 4 },
  footer: { minHeight: 52, paddingVertical: 16 },
});
