import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FeedSkeleton } from '@/components/cards/FeedSkeleton';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { CLIPPED } from '@/platform/navigation/modal-screen';
import { Pager, type PagerHandle } from '@/platform/scrolling/pager';
import { useSubscriptionList } from '@/services/query/subscriptions';
import { useAnalytics } from '@/shell/analytics/analytics';
import { usePageDuration } from '@/shell/analytics/use-page-duration';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { onAccountLeft } from '@/shell/auth/last-account';
import { SUBSCRIPTION_GUIDE_STEPS } from '@/shell/guides/guide-steps';
import { ScreenGuide } from '@/shell/guides/ScreenGuide';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import { ChannelDropdown } from './ChannelDropdown';
import { ChannelSelector, ChannelSelectorSkeleton } from './ChannelSelector';
import { FailedFeed } from './FailedFeed';
import { FeedPage } from './FeedPage';
import { FilterTabs } from './FilterTabs';
import { HeaderMotion } from './header-motion';
import { ReadingPosition } from './reading-position';
import { SEARCH_ROW_HEIGHT, SearchRow } from './SearchRow';
import { classifyPageSwitch, type ItemWithFeedPage, idOf } from './strip-entries';
import { useSubscribeTab } from './use-subscribe-tab';
import { useViewSettings } from './view-settings';

const STRIP_HEIGHT = 99;
/** Height of the tab's header with the channel strip. When it hides, the feeds move up with it. */
const HEADER_HEIGHT = SEARCH_ROW_HEIGHT + STRIP_HEIGHT;
/** The feeds' rounded top edge overlaps the channel strip by this much. */
const OVERLAP = 6;
const HEADER_ANIMATION_MS = 200;
/** Height of the feed's own header in the large-card view, which has no channel strip. */
const STACK_HEADER_HEIGHT = 48;

export function SubscribeScreen() {
  const insets = useSafeAreaInsets();
  const { capture } = useAnalytics();
  const subscriptions = useSubscriptionList();
  // The server's list can contain a row with the id "topic", which isn't a channel.
  const rows = (subscriptions.data ?? []).filter(
    ({ subscription_channel }) => subscription_channel?.channel_id !== 'topic',
  );
  const tab = useSubscribeTab(rows);
  const { filter, viewStyle, setFilter } = useViewSettings();
  const { header, offset } = useHeader();
  const [readingPosition] = useState(() => new ReadingPosition());
  useEffect(() => onAccountLeft(() => readingPosition.forget()), [readingPosition]);
  const [frameHeight, setFrameHeight] = useState(0);
  const [isMenuOpen, setMenuOpen] = useState(false);
  const pager = useRef<PagerHandle>(null);
  /** Index of the current page as analytics knows it. A switch to this index isn't reported. */
  const reportedIndex = useRef(0);
  /** The page that the pager shows or is moving to. */
  const pagerIndex = useRef(0);
  /** Key of the page that the user has selected by a tap, until the pager shows it. */
  const tappedKey = useRef<string | undefined>(undefined);
  useRefetchIfMissing(!subscriptions.data && !subscriptions.isFetching, subscriptions.refetch);
  useTrackPageName('subscription');
  usePageDuration('subscription');

  const { pages, selectedIndex } = tab;
  const selected = pages[selectedIndex];
  const selectedKey = selected?.key;
  const report = (subscription_tab_action: string) =>
    capture('subscription_tab_action', { subscription_tab_action });

  // Moves the pager to the selected page: animated after a tap, and without animation if the page's
  // index has changed.
  useLayoutEffect(() => {
    if (pagerIndex.current === selectedIndex) return;
    pagerIndex.current = selectedIndex;
    const isTapped = tappedKey.current === selectedKey;
    if (!isTapped) reportedIndex.current = selectedIndex;
    pager.current?.goToPage(selectedIndex, { animated: isTapped });
  }, [selectedIndex, selectedKey]);

  const select = (key?: string) => {
    if (!key || key === selectedKey) return;
    tappedKey.current = key;
    tab.select(key);
  };
  const openChannels = () => {
    tab.expandSelectedGroup();
    setMenuOpen(true);
  };
  const onPageChange = (position: number) => {
    const page = pages[position];
    if (!page) return;
    const gesture = classifyPageSwitch({
      position,
      reportedIndex: reportedIndex.current,
      pendingTapIndex: pages.findIndex(({ key }) => key === tappedKey.current),
    });
    pagerIndex.current = position;
    reportedIndex.current = position;
    tappedKey.current = undefined;
    if (gesture) report(`channel_list_${gesture}_switched`);
    tab.select(page.key);
  };

  const headerOffsetStyle = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  const isLoaded = subscriptions.data !== undefined && filter && viewStyle;

  const isStack = viewStyle === 'large';
  const stackHeight = frameHeight - SEARCH_ROW_HEIGHT - STACK_HEADER_HEIGHT;
  const renderFeed = (page: ItemWithFeedPage, isActive: boolean) => (
    <FeedPage
      key={page.key}
      {...feedPropsOf(page)}
      filter={filter ?? 'all'}
      viewStyle={viewStyle ?? 'list'}
      isActive={isActive}
      header={header}
      readingPosition={readingPosition}
      stackHeight={stackHeight}
      onOpenChannels={openChannels}
    />
  );

  let feeds = <FeedSkeleton viewStyle={viewStyle} containerHeight={stackHeight} />;
  if (isLoaded && selected && isStack) {
    feeds = renderFeed(selected, true);
  } else if (isLoaded && selected) {
    feeds = (
      <Pager ref={pager} initialPage={selectedIndex} onPageChange={onPageChange}>
        {pages.map((page, index) =>
          Math.abs(index - selectedIndex) > 1 ? (
            <View key={page.key} />
          ) : (
            renderFeed(page, index === selectedIndex)
          ),
        )}
      </Pager>
    );
  } else if (isLoaded) {
    feeds = (
      <ThemedText tone="text_third" style={styles.empty}>
        暂无订阅频道
      </ThemedText>
    );
  } else if (!subscriptions.data && !subscriptions.isFetching) {
    feeds = <FailedFeed isActive header={header} onRetry={subscriptions.refetch} />;
  }

  return (
    <ThemedView style={[styles.screen, { paddingTop: insets.top }]}>
      <View
        style={styles.frame}
        onLayout={({ nativeEvent }) => setFrameHeight(nativeEvent.layout.height)}
      >
        <Animated.View
          style={[styles.header, isStack && styles.headerWithoutStrip, headerOffsetStyle]}
        >
          <SearchRow report={report} />
          {isStack ? null : subscriptions.data ? (
            <ChannelSelector
              items={tab.items}
              selectedKey={selectedKey}
              visited={tab.visited}
              onSelect={select}
              onToggleGroup={(groupId) => {
                tappedKey.current = tab.toggleGroup(groupId);
              }}
              onExpandAll={tab.expandAll}
            />
          ) : (
            subscriptions.isFetching && <ChannelSelectorSkeleton />
          )}
        </Animated.View>
        <Animated.View style={[styles.feeds, isStack && styles.stack, headerOffsetStyle]}>
          {feeds}
        </Animated.View>
        <FilterTabs
          activeFilter={filter}
          onFilterChange={(next) => {
            report('read_toggled');
            if (next !== filter) readingPosition.forget();
            setFilter(next);
          }}
        />
      </View>
      <ChannelDropdown
        visible={isStack && isMenuOpen}
        top={SEARCH_ROW_HEIGHT + STACK_HEADER_HEIGHT}
        items={tab.items}
        selectedKey={selectedKey}
        onSelect={(item) => {
          report('channel_list_tap_switched');
          tab.selectFromMenu(item);
        }}
        onClose={() => setMenuOpen(false)}
      />
      <ScreenGuide
        name="subscription"
        steps={SUBSCRIPTION_GUIDE_STEPS}
        ready={!subscriptions.isLoading}
      />
    </ThemedView>
  );
}

function feedPropsOf(page: ItemWithFeedPage) {
  const channelId = idOf(page);
  if (page.type !== 'group') return { channelId, name: page.channel.name };
  return {
    channelId,
    name: page.groupName,
    channelIds: page.channels.map(({ channel_id }) => channel_id),
  };
}

function useHeader(): { header: HeaderMotion; offset: SharedValue<number> } {
  const offset = useSharedValue(0);
  const [header] = useState(
    () =>
      new HeaderMotion(HEADER_HEIGHT, (isVisible) =>
        offset.set(withTiming(isVisible ? 0 : -HEADER_HEIGHT, { duration: HEADER_ANIMATION_MS })),
      ),
  );
  return { header, offset };
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  frame: {
    flex: 1,
    overflow: 'hidden',
    // The feeds extend below the screen. In browsers, focusing an element there must not scroll
    // this view.
    ...CLIPPED,
  },
  header: { height: HEADER_HEIGHT },
  feeds: {
    position: 'absolute',
    top: HEADER_HEIGHT - OVERLAP,
    bottom: -HEADER_HEIGHT,
    left: 0,
    right: 0,
  },
  headerWithoutStrip: { height: SEARCH_ROW_HEIGHT },
  stack: { top: SEARCH_ROW_HEIGHT, bottom: 0 },
  empty: { marginTop: 160, textAlign: 'center' },
});
