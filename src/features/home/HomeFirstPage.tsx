import { type Ref, useEffect, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

import { CustomBriefEntrySection } from '@/components/custom-brief/CustomBriefEntrySection';
import { MyDailySection } from '@/components/daily/MyDailySection';
import { LoadFailed } from '@/components/loading/LoadFailed';
import { useNextPage } from '@/components/loading/use-next-page';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import type { EdgeDrag } from '@/platform/scrolling/edge-drag';
import { EdgeScrollView } from '@/platform/scrolling/edge-scroll-view';
import type { TopicListPage } from '@/services/api/types/topics';
import { joinPages } from '@/services/query/paging';
import { useTodayTopicsInfinite } from '@/services/query/topics';
import { usePageDuration } from '@/shell/analytics/use-page-duration';
import { useActiveTabPress } from '@/shell/use-active-tab-press';
import { Deferred } from '@/ui/Deferred';
import { useColors } from '@/ui/theme';

import { HomeSearchBar } from './HomeSearchBar';
import { MORE_BAR_HEIGHT, MoreContentButton } from './MoreContentButton';
import { MyTopicsSection } from './topics/MyTopicsSection';
import { MyTopicsSectionHeader } from './topics/MyTopicsSectionHeader';
import { MyTopicsSectionSkeleton } from './topics/MyTopicsSectionSkeleton';
import { useTopicExposures } from './topics/use-topic-exposures';
import { useOutdatedTopics } from './use-outdated-topics';

/** In points. More topics are loaded when less than this remains below the visible area. */
const LOAD_AHEAD = 200;
const END_TOLERANCE = 5;
/**
 * Index of the topics' header. Constant: ScrollView remounts all its children when it gets its
 * first sticky header or loses the last one.
 */
const STICKY_INDICES = [2];

interface HomeFirstPageProps {
  isRefreshing: boolean;
  /** Whether the pager has settled on this page. */
  isActive: boolean;
  drag: EdgeDrag;
  /** How far the page is moved down for the refresh spinner, in points. */
  spinnerOffset: SharedValue<number>;
  onScrollToNextPage: () => void;
  dailySectionRef?: Ref<View>;
  moreContentRef?: Ref<View>;
}

/** First page of the home tab: the daily briefing, custom briefs and today's topics. */
export function HomeFirstPage({
  isRefreshing,
  isActive,
  drag,
  spinnerOffset,
  onScrollToNextPage,
  dailySectionRef,
  moreContentRef,
}: HomeFirstPageProps) {
  const colors = useColors();
  const list = useRef<ScrollView>(null);
  const [isAtBottom, setAtBottom] = useState(false);
  /** Bottom edge of the visible area within the content. Undefined until the first scroll. */
  const visibleBottom = useRef<number>(undefined);
  const query = useTodayTopicsInfinite();
  const { data, dataUpdatedAt, isFetching, hasNextPage, isFetchNextPageError, refetch } = query;
  /** More topics may still arrive. `dataUpdatedAt` is 0 for data restored from the device. */
  const isGrowing = isFetching && (hasNextPage || dataUpdatedAt === 0);
  // Data restored from the device doesn't say whether there is a next page. Assume one while a
  // request is running: `useNextPage` waits for its response.
  const loadMore = useNextPage({ ...query, hasNextPage: hasNextPage || isFetching });
  const topics = joinPages(data?.pages, topicsOf, ({ topic_id }) => topic_id);
  const exposures = useTopicExposures(topics, isActive);
  usePageDuration('home', isActive);
  useRefetchIfMissing(!data && !isFetching, refetch);
  useOutdatedTopics(isActive);

  const goToTop = () => list.current?.scrollTo({ y: 0, animated: true });
  useEffect(() => {
    if (isRefreshing) goToTop();
  }, [isRefreshing]);
  // Scroll to the top even if there is no network for a refresh.
  useActiveTabPress(() => {
    if (isActive) goToTop();
  });

  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, layoutMeasurement, contentSize } = nativeEvent;
    visibleBottom.current = contentOffset.y + layoutMeasurement.height;
    const remainingHeight = contentSize.height - visibleBottom.current;
    setAtBottom(remainingHeight <= END_TOLERANCE);
    exposures.onScroll(contentOffset.y, layoutMeasurement.height);
    if (remainingHeight <= LOAD_AHEAD && !isFetchNextPageError) loadMore();
  };

  return (
    <View style={styles.page}>
      <HomeSearchBar />
      <View style={[styles.card, { backgroundColor: colors.bg_modal }]}>
        {/* Without cached topics, the rest of the screen is painted first. */}
        <Deferred atOnce={!!data} fallback={<View style={styles.coming} />}>
          {() => (
            <>
              <EdgeScrollView
                ref={list}
                drag={drag}
                isGrowing={isGrowing}
                stickyHeaderIndices={STICKY_INDICES}
                showsVerticalScrollIndicator={false}
                onScroll={handleScroll}
                onContentSizeChange={(_, height) => {
                  if (visibleBottom.current)
                    setAtBottom(height - visibleBottom.current <= END_TOLERANCE);
                }}
                onLayout={({ nativeEvent }) => exposures.onScroll(0, nativeEvent.layout.height)}
                contentContainerStyle={styles.content}
              >
                <MyDailySection ref={dailySectionRef} isRefreshing={isRefreshing} />
                <CustomBriefEntrySection />
                <View>
                  {data && (
                    <MyTopicsSectionHeader
                      totalCount={data.pages[0]?.topic_update_cnt_today ?? topics.length}
                      isLoaded={dataUpdatedAt > 0}
                    />
                  )}
                </View>
                {data ? (
                  <MyTopicsSection topics={topics} query={query} exposures={exposures} />
                ) : isFetching ? (
                  <MyTopicsSectionSkeleton />
                ) : (
                  <LoadFailed text="专题加载失败，点击重试" onRetry={refetch} />
                )}
              </EdgeScrollView>
              <MoreContentButton
                ref={moreContentRef}
                isAtBottom={isAtBottom && !isGrowing}
                lift={spinnerOffset}
                onPress={onScrollToNextPage}
              />
            </>
          )}
        </Deferred>
      </View>
    </View>
  );
}

/** A topic without an id can't be opened or removed. */
const topicsOf = ({ topics }: Partial<TopicListPage>) => topics?.filter(({ topic_id }) => topic_id);

const styles = StyleSheet.create({
  page: { flex: 1, paddingTop: 8 },
  card: {
    flex: 1,
    marginTop: 12,
    marginHorizontal: 12,
    marginBottom: 10,
    borderRadius: 16,
    overflow: 'hidden',
  },
  content: { paddingBottom: MORE_BAR_HEIGHT },
  coming: { flex: 1 },
});
