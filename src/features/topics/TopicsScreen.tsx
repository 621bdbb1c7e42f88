import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LoadState } from '@/components/loading/LoadState';
import { NextPageState } from '@/components/loading/NextPageState';
import { useNextPage } from '@/components/loading/use-next-page';
import { topicRoute } from '@/components/topics/topic-record';
import { FlashList } from '@/platform/scrolling/flash-list';
import { joinPages } from '@/services/query/paging';
import { useTopicList } from '@/services/query/topics';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { useTimeText } from '@/ui/format/use-time-text';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import { EmptyState } from './EmptyState';
import { getDateGroupLabel, mapTopicToListItem, type TopicRow, withDayStarts } from './topic-rows';
import { TopicListItem } from './TopicListItem';

/** The topics that the user follows, grouped by day. */
export function TopicsScreen() {
  useTrackPageName('topic_loadpage');
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const query = useTopicList();
  const { data } = query;
  const loadMore = useNextPage(query);
  const topics = joinPages(
    data?.pages,
    (page) => page.topics,
    ({ topic_id }) => topic_id,
  );
  const open = ({ id }: TopicRow) => router.push(topicRoute({ topic_id: id }));

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title="我的专题" />
      {data ? (
        <FlashList
          data={withDayStarts(topics.map(mapTopicToListItem))}
          keyExtractor={({ row }) => row.id}
          renderItem={({ item: { row, startsDay } }) => (
            <View style={styles.item}>
              {startsDay && <DayHeader time={row.timestamp} />}
              <TopicListItem item={row} onPress={open} />
            </View>
          )}
          // By default FlashList keeps visible rows in place, which hides a new first row.
          maintainVisibleContentPosition={{ disabled: true }}
          ListEmptyComponent={<EmptyState style={styles.empty} />}
          ListFooterComponent={<NextPageState query={query} />}
          contentContainerStyle={{ paddingBottom: bottom + 16 }}
          onEndReachedThreshold={0.3}
          onEndReached={loadMore}
          showsVerticalScrollIndicator={false}
        />
      ) : (
        <LoadState query={query} />
      )}
    </ThemedView>
  );
}

function DayHeader({ time }: { time: number }) {
  const colors = useColors();
  const line = <View style={[styles.line, { backgroundColor: colors.color_gray_4 }]} />;
  return (
    <View style={styles.day}>
      {line}
      <ThemedText tone="text_second" style={styles.label}>
        {useTimeText(() => getDateGroupLabel(time))}
      </ThemedText>
      {line}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  item: { paddingHorizontal: 16, paddingBottom: 12 },
  day: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingTop: 4, paddingBottom: 12 },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  label: { fontSize: 13, lineHeight: 18 },
  empty: { paddingTop: 160 },
});
