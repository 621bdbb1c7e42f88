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
import { useListRecovery } from '@/components/loading/use-list-recovery';
import { useNextPage } from '@/components/loading/use-next-page';
import type { EdgeDrag } from '@/platform/scrolling/edge-drag';
import { EdgeScrollView } from '@/platform/scrolling/edge-scroll-view';
import type { TopicListPage } from '@/services/api/types/topics';
import { joinPages } from '@/services/query/paging';
import { useTodayTopicsInfinite } from '@/services/query/topics';
import { usePageDuration } from '@/shell/analytics/use-page-duration';
import { Afterwards } from '@/ui/Afterwards';
import { useColors } from '@/ui/theme';

import { HomeSearchBar } from './HomeSearchBar';
import { MORE_BAR, MoreContentButton } from './MoreContentButton';
import { MyTopicsSection } from './topics/MyTopicsSection';
import { MyTopicsSectionHeader } from './topics/MyTopicsSectionHeader';
import { MyTopicsSectionSkeleton } from './topics/MyTopicsSectionSkeleton';
import { useTopicExposures } from './topics/use-topic-exposures';

/** The next topics are asked for so far before the end. */
const LOAD_AHEAD = 200;
const AT_END = 5;
/** Of the topics' header. Without a sticky child for a time, the list would mount all of them anew. */
const STICKY = [2];

interface HomeFirstPageProps {
  isRefreshing: boolean;
  /** Grows each time the reader asks for the top of the page. */
  topRequests: number;
  /** The pager rests on this page. */
  isActive: boolean;
  drag: EdgeDrag;
  /** How far the page stands aside, downwards, while it is refreshed. */
  band: SharedValue<number>;
  onScrollToNextPage: () => void;
  dailySectionRef?: Ref<View>;
  moreContentRef?: Ref<View>;
}

/** What is new for the reader: the briefing, their own briefs and today's topics. */
export function HomeFirstPage({
  isRefreshing,
  topRequests,
  isActive,
  drag,
  band,
  onScrollToNextPage,
  dailySectionRef,
  moreContentRef,
}: HomeFirstPageProps) {
  const colors = useColors();
  const list = useRef<ScrollView>(null);
  const [isAtBottom, setAtBottom] = useState(false);
  /** How far down the reader has the list in view, once they have scrolled. */
  const lowest = useRef<number>(undefined);
  const query = useTodayTopicsInfinite();
  const { data, dataUpdatedAt, isFetching, hasNextPage, isFetchNextPageError, refetch } = query;
  /** Also while the device's own copy, which has no date, is all there is. */
  const isGrowing = isFetching && (hasNextPage || dataUpdatedAt === 0);
  // What the device has kept doesn't tell whether more follows; the answer on its way does.
  const loadMore = useNextPage({ ...query, hasNextPage: hasNextPage || isFetching });
  const topics = joinPages(data?.pages, topicsOf, ({ topic_id }) => topic_id);
  const exposures = useTopicExposures(topics, isActive);
  usePageDuration('home', isActive);
  useListRecovery(!data && !isFetching, refetch);

  const goToTop = () => list.current?.scrollTo({ y: 0, animated: true });
  useEffect(() => {
    if (isRefreshing) goToTop();
  }, [isRefreshing]);
  useEffect(() => {
    if (topRequests > 0) goToTop();
  }, [topRequests]);

  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, layoutMeasurement, contentSize } = nativeEvent;
    lowest.current = contentOffset.y + layoutMeasurement.height;
    const below = contentSize.height - lowest.current;
    setAtBottom(below <= AT_END);
    exposures.onScroll(contentOffset.y, layoutMeasurement.height);
    if (below <= LOAD_AHEAD && !isFetchNextPageError) loadMore();
  };

  return (
    <View style={styles.page}>
      <HomeSearchBar />
      <View style={[styles.card, { backgroundColor: colors.bg_modal }]}>
        {/* What a reader saw last appears with the tabs; a first visit begins with the tabs. */}
        <Afterwards atOnce={!!data} fallback={<View style={styles.coming} />}>
          {() => (
            <>
              <EdgeScrollView
                ref={list}
                drag={drag}
                isGrowing={isGrowing}
                stickyHeaderIndices={STICKY}
                showsVerticalScrollIndicator={false}
                onScroll={follow}
                onContentSizeChange={(_, height) => {
                  if (lowest.current) setAtBottom(height - lowest.current <= AT_END);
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
                lift={band}
                onPress={onScrollToNextPage}
              />
            </>
          )}
        </Afterwards>
      </View>
    </View>
  );
}

/** What has no identity can neither be opened nor taken out. */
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
  content: { paddingBottom: MORE_BAR },
  coming: { flex: 1 },
});
