import { useEffect, useRef, useState, type ReactElement } from 'react';
import {
  StyleSheet,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollViewProps,
} from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { ArticleMediumCard } from '@/components/cards/ArticleMediumCard';
import type { FeedViewStyle } from '@/components/cards/card-analytics';
import { hasTopLine } from '@/components/cards/feed-entry';
import { FeedItem } from '@/components/cards/FeedItem';
import { NextPageState } from '@/components/loading/NextPageState';
import { RefreshSpinner } from '@/components/loading/RefreshSpinner';
import { useNextPage } from '@/components/loading/use-next-page';
import { FlashList, type FlashListRef } from '@/platform/scrolling/flash-list';
import { PullToRefresh } from '@/platform/scrolling/pull-to-refresh';
import { CONTAINED_ROW } from '@/platform/scrolling/row-style';
import { ScrollEndView } from '@/platform/scrolling/scroll-end';
import type { FeedEntry } from '@/services/api/types/feed';
import { useColors } from '@/ui/theme';

import type { FeedViews } from './feed-views';
import type { HeaderMotion } from './header-motion';
import type { useFeedRefresh } from './use-feed-refresh';
import { useTabPressRefresh } from './use-tab-press-refresh';
import { findVisibleRows } from './visible-rows';

const PULL_RELEASE_MS = 200;

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

export interface NextPage {
  hasNextPage: boolean;
  isFetching: boolean;
  isFetchingNextPage: boolean;
  isFetchNextPageError: boolean;
  fetchNextPage: () => Promise<{ error: Error | null }>;
}

interface FeedListProps {
  entries: FeedEntry[];
  viewStyle: FeedViewStyle;
  /** Returns the index of the article at the top of the list when it mounts. */
  getStartIndex: () => number;
  isActive: boolean;
  header: HeaderMotion;
  views: FeedViews;
  refresh: ReturnType<typeof useFeedRefresh>;
  nextPage: NextPage;
  currentChannelId: string;
  isGroup: boolean;
  onPress: (entry: FeedEntry) => void;
  onLongPress: (entry: FeedEntry, touchY: number) => void;
  empty: ReactElement;
}

/** The articles of a feed as a list. Scrolling hides and shows the tab's header. */
export function FeedList({
  entries,
  viewStyle,
  getStartIndex,
  isActive,
  header,
  views,
  refresh: { isRefreshing, offset, refresh },
  nextPage,
  currentChannelId,
  isGroup,
  onPress,
  onLongPress,
  empty,
}: FeedListProps) {
  const colors = useColors();
  const list = useRef<FlashListRef<FeedEntry>>(null);
  const [initialIndex] = useState(getStartIndex);
  const isCards = viewStyle !== 'list';
  /** How far the list is pulled down, as a scroll offset: negative during a pull. */
  const pullScrollY = useSharedValue(0);
  const offsetStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: Math.max(offset.get(), -pullScrollY.get()) }],
  }));

  useEffect(() => {
    views.setRowSource(() =>
      list.current
        ? findVisibleRows(list.current, entries, header.isVisible ? header.height : 0)
        : [],
    );
    views.scheduleRowCheck();
  }, [views, entries, header]);

  const goToTop = () => {
    list.current?.scrollToOffset({ offset: 0, animated: true });
    header.show();
  };
  useTabPressRefresh(isActive, goToTop, refresh);

  // All feeds share the tab's header, and another feed may have hidden it.
  useEffect(() => {
    if (isActive) header.show();
  }, [isActive, header]);

  const loadMore = useNextPage(nextPage);

  const onScroll = ({ nativeEvent }: ScrollEvent) => {
    const { y } = nativeEvent.contentOffset;
    if (isActive) header.scroll(y);
    views.scheduleRowCheck();
  };
  const onEndDrag = ({ nativeEvent: { contentOffset, velocity } }: ScrollEvent) =>
    header.endDrag(contentOffset.y, velocity?.y ?? 0);
  const followPull = (distance: number) =>
    pullScrollY.set(distance > 0 ? -distance : withTiming(0, { duration: PULL_RELEASE_MS }));

  return (
    <View style={styles.area}>
      <RefreshSpinner scrollY={pullScrollY} isRefreshing={isRefreshing} />
      <Animated.View
        style={[
          styles.area,
          { backgroundColor: isCards ? colors.bg_default : colors.bg_modal },
          offsetStyle,
        ]}
      >
        <FlashList
          ref={list}
          data={entries}
          keyExtractor={keyOf}
          initialScrollIndex={initialIndex}
          renderItem={({ item, index }) => {
            const shared = {
              item,
              listIndex: index,
              source: 'subscription',
              onPress,
              onLongPress,
            };
            if (isCards) return <ArticleMediumCard {...shared} hideSubscribe />;
            return (
              // A border on each row, because FlashList's `ItemSeparatorComponent` may be missing
              // where the next page was appended.
              <View
                style={[styles.separated, CONTAINED_ROW, { borderColor: colors.border_primary }]}
              >
                <FeedItem
                  {...shared}
                  currentChannelId={currentChannelId}
                  currentChannelIsGroup={isGroup}
                  initialFavorited={item.has_collected}
                />
              </View>
            );
          }}
          getItemType={isCards ? undefined : rowTypeOf}
          ListEmptyComponent={empty}
          ListFooterComponent={
            entries.length > 0 ? (
              <NextPageState
                query={nextPage}
                loadingText="正在加载..."
                moreText="上拉加载更多"
                endText="—— 已经全部加载完毕 ——"
                // While the tab's header is visible, this much of the list is below the screen.
                style={[styles.footer, { marginBottom: header.height }]}
              />
            ) : null
          }
          drawDistance={250}
          // After a refresh the new articles have to be visible, so don't keep the scroll position.
          maintainVisibleContentPosition={NO_POSITION_KEEPING}
          onEndReached={loadMore}
          onEndReachedThreshold={0.3}
          renderScrollComponent={renderScroller}
          scrollEventThrottle={16}
          onScroll={onScroll}
          onScrollBeginDrag={({ nativeEvent }) => header.beginDrag(nativeEvent.contentOffset.y)}
          onScrollEndDrag={onEndDrag}
          onMomentumScrollEnd={({ nativeEvent }) => header.momentumEnd(nativeEvent.contentOffset.y)}
          showsVerticalScrollIndicator={false}
          refreshControl={<PullToRefresh onRefresh={refresh} onPull={followPull} />}
        />
      </Animated.View>
    </View>
  );
}

/**
 * FlashList calls this function inside a `forwardRef` component, so it must return an element and
 * not use hooks itself.
 */
const renderScroller = (props: ScrollViewProps) => <ScrollEndView {...props} />;
const NO_POSITION_KEEPING = { disabled: true };
const keyOf = ({ entry_id }: FeedEntry) => entry_id;
/** FlashList reuses rows only within a type, so a reused row already has about the right height. */
const rowTypeOf = (entry: FeedEntry) => (hasTopLine(entry) ? 'high' : 'low');

const styles = StyleSheet.create({
  area: { flex: 1, overflow: 'hidden' },
  separated: { borderBottomWidth: StyleSheet.hairlineWidth },
  // Leaves space for the `FilterTabs`, which float over the list.
  footer: { minHeight: 64, paddingTop: 0, paddingBottom: 8 },
});
