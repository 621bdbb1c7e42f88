import { useRouter } from 'expo-router';
import {
  type ComponentType,
  type ReactElement,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { articleCard } from '@/components/cards/card-analytics';
import { useOpenArticle } from '@/components/cards/open-article';
import { channelRoute } from '@/components/channel/channel-route';
import { NextPageState } from '@/components/loading/NextPageState';
import { useNextPage } from '@/components/loading/use-next-page';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { FlashList, type FlashListProps, type FlashListRef } from '@/platform/scrolling/flash-list';
import type { FeedEntry } from '@/services/api/types/feed';
import { joinPages } from '@/services/query/paging';
import { useTopicFeed } from '@/services/query/topics';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useColors } from '@/ui/theme';

import { ArticleItem } from './ArticleItem';
import { CardViews } from './card-views';
import { EmptyState } from './EmptyState';
import type { FeedOrder } from './feed-filter';
import { type FeedRow, isToolbarItem, rowKey, rowKind, withToolbar } from './feed-rows';
import { FeedFailure } from './FeedFailure';
import { FeedToolbar } from './FeedToolbar';
import { reportInteraction } from './report-interaction';
import { TopicFilterSheet } from './TopicFilterSheet';
import { useChannelSubscribe } from './use-channel-subscribe';
import { useFeedFilter } from './use-feed-filter';

const Scroller = Animated.createAnimatedComponent(
  FlashList as ComponentType<FlashListProps<FeedRow>>,
);

/** Whether a list is scrolled past its header, whose height is 0 until it has been measured. */
function isPast(headerHeight: number, offset: number): boolean {
  'worklet';
  return headerHeight > 0 && offset >= headerHeight;
}

interface TopicFeedListProps {
  topicId: string;
  header: ReactElement;
  /** Receives the list's scroll offset. */
  scrollY: SharedValue<number>;
  /** Called once, the first time that the list turns out to be empty. */
  onEmpty: () => void;
}

/** A topic's articles, below a toolbar that sticks to the top while scrolling. */
export function TopicFeedList({ topicId, header, scrollY, onEmpty }: TopicFeedListProps) {
  const colors = useColors();
  const router = useRouter();
  const openArticle = useOpenArticle('topic');
  const { bottom } = useSafeAreaInsets();
  const { capture } = useAnalytics();
  const { filterSheetRef, handleFilterConfirm, ...filter } = useFeedFilter();
  const subscription = useChannelSubscribe(topicId, capture);
  const feed = useTopicFeed(topicId, filter.feedQueryOptions);
  const loadMore = useNextPage(feed);
  const { data, isFetching, isFetchNextPageError } = feed;
  const entries = joinPages(
    data?.pages,
    ({ feed_list }) => feed_list,
    ({ entry_id }) => entry_id,
  );
  useRefetchIfMissing(!data && !isFetching, feed.refetch);

  const isEmpty = data !== undefined && entries.length === 0;
  const hasReportedEmpty = useRef(false);
  const reportEmpty = useEffectEvent(() => {
    if (!hasReportedEmpty.current) onEmpty();
    hasReportedEmpty.current = true;
  });
  useEffect(() => {
    if (isEmpty) reportEmpty();
  }, [isEmpty]);

  const list = useRef<FlashListRef<FeedRow>>(null);
  const [height, setHeight] = useState(0);
  const headerHeight = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => scrollY.set(contentOffset.y));
  const stuckStyle = useAnimatedStyle(() => ({
    display: isPast(headerHeight.get(), scrollY.get()) ? 'flex' : 'none',
  }));

  // A new sort order or filter shows its first article right below the stuck toolbar.
  const requestKey = JSON.stringify(filter.feedQueryOptions);
  const scrollToFirst = useEffectEvent(() => {
    const offset = headerHeight.get();
    if (isPast(offset, scrollY.get())) list.current?.scrollToOffset({ offset, animated: true });
  });
  useEffect(() => scrollToFirst(), [requestKey]);

  const entityOf = ({ entry_id, title, channel }: FeedEntry) => ({
    entity_type: 'article',
    entity_id: entry_id,
    entity_title: title,
    channel_id: channel?.channel_id,
    topic_id: topicId,
  });
  const [views] = useState(() => new CardViews());
  useEffect(() =>
    views.reportTo((entry, index) =>
      capture('card_viewed', {
        card_info: articleCard('list', index),
        source: 'topic',
        content_entity: entityOf(entry),
      }),
    ),
  );

  const report = (interaction: Parameters<typeof reportInteraction>[2]) =>
    reportInteraction(capture, { topic_id: topicId }, interaction);
  const pressArticle = (entry: FeedEntry) => {
    capture('card_interacted', {
      card_info: articleCard('large', entries.indexOf(entry)),
      source: 'topic',
      article_card_interaction: 'card_clicked',
      content_entity: entityOf(entry),
    });
    report('article_clicked');
    openArticle(entry);
  };
  const pressChannel = ({ channel }: FeedEntry) => {
    if (!channel?.channel_id) return;
    router.push(channelRoute(channel));
  };

  const toolbar = (
    <FeedToolbar
      sortType={filter.sortType}
      filterCount={filter.filterCount}
      isSubscribedOnly={filter.isSubscribedOnly}
      hasActiveFilter={filter.hasActiveFilter}
      total={data && (data.pages[0]?.total ?? 0)}
      onSortChange={(order: FeedOrder) => {
        report(order === 1 ? 'latest_sorted' : 'earliest_sorted');
        filter.setSortType(order);
      }}
      onOpenFilter={() => {
        report('filter_tab_clicked');
        filter.handleOpenFilter();
      }}
      onToggleSubscribedOnly={() => {
        report('subscription_filter_toggled');
        filter.handleSubscribedOnlyToggle();
      }}
    />
  );

  // Makes a footer that replaces the articles as high as the list, so that the toolbar can still be
  // scrolled to the top.
  const fullHeightStyle = { minHeight: height };
  const renderFooter = () => {
    if (isFetchNextPageError && !feed.isFetchingNextPage)
      return <FeedFailure error={feed.error} onRetry={feed.fetchNextPage} />;
    if (!data && !isFetching) {
      return <FeedFailure error={feed.error} onRetry={feed.refetch} style={fullHeightStyle} />;
    }
    if (!data) {
      return (
        <ActivityIndicator
          size="large"
          color={colors.brand_color_6}
          style={[styles.loading, fullHeightStyle]}
        />
      );
    }
    if (isEmpty) return <EmptyState style={fullHeightStyle} />;
    return <NextPageState query={feed} endText="完全相同的文章只展示一篇" style={styles.foot} />;
  };

  return (
    <View style={styles.area} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      <Scroller
        // `createAnimatedComponent` loses the type of the list's ref.
        ref={list as never}
        data={withToolbar(entries)}
        keyExtractor={rowKey}
        getItemType={rowKind}
        renderItem={({ item }) =>
          isToolbarItem(item) ? (
            toolbar
          ) : (
            <ArticleItem
              item={item}
              isSubscribed={subscription.getIsSubscribed(item)}
              onArticlePress={pressArticle}
              onChannelPress={pressChannel}
              onSubscribeChannel={subscription.handleSubscribeChannel}
            />
          )
        }
        ListHeaderComponent={
          <View onLayout={({ nativeEvent }) => headerHeight.set(nativeEvent.layout.height)}>
            {header}
            <View style={[styles.divider, { backgroundColor: colors.border_primary }]} />
          </View>
        }
        ListFooterComponent={renderFooter()}
        contentContainerStyle={{ paddingBottom: bottom }}
        maintainVisibleContentPosition={NO_MAINTAINED_POSITION}
        viewabilityConfig={views.rule}
        onViewableItemsChanged={views.onViewableItemsChanged}
        onEndReachedThreshold={0.3}
        onEndReached={() => {
          if (!isFetchNextPageError) loadMore();
        }}
        onScroll={onScroll}
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
      />
      <Animated.View style={[styles.stuck, stuckStyle]}>{toolbar}</Animated.View>
      <TopicFilterSheet ref={filterSheetRef} onConfirm={handleFilterConfirm} />
      {subscription.ConfirmDialogHolder}
    </View>
  );
}

const NO_MAINTAINED_POSITION = { disabled: true };

const styles = StyleSheet.create({
  area: { flex: 1 },
  stuck: { position: 'absolute', top: 0, left: 0, right: 0 },
  divider: { height: 8 },
  loading: { paddingVertical: 48 },
  foot: { minHeight: 64 },
});
