import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LoadState } from '@/components/loading/LoadState';
import { PullToRefetch } from '@/components/loading/PullToRefetch';
import { RankBadge } from '@/components/ranking/RankBadge';
import { getArticleCountText, topicEntity, topicRoute } from '@/components/topics/topic-record';
import { TopicCard } from '@/components/topics/TopicCard';
import type { TopicRecord } from '@/services/api/types/topics';
import { useHotTopics } from '@/services/query/hot-list';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { formatTimeAgo } from '@/ui/format/time';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { ThemedView } from '@/ui/ThemedView';

export function HotTopicsScreen() {
  useTrackPageName('topic_loadpage');
  const insets = useSafeAreaInsets();
  const router = useRouter();
  const { capture } = useAnalytics();
  const ranking = useHotTopics();
  const { data: topics, refetch } = ranking;
  useViewReports(topics);

  const open = (topic: TopicRecord) => {
    capture('topic_hotrank_item_clicked', { content_entity: topicEntity(topic) });
    router.push(topicRoute(topic));
  };

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title="专题热榜" />
      {!topics ? (
        <LoadState query={ranking} />
      ) : (
        <FlatList
          data={topics}
          keyExtractor={(topic) => topic.topic_id}
          renderItem={({ item, index }) => (
            <TopicCard
              topicId={item.topic_id}
              title={item.name}
              hook={item.hook}
              facts={() => formatTopicDetails(item)}
              coverUrl={item.surface_url}
              badge={<RankBadge rank={index + 1} />}
              onPress={() => open(item)}
            />
          )}
          contentContainerStyle={[styles.list, { paddingBottom: insets.bottom + 16 }]}
          refreshControl={<PullToRefetch refetch={refetch} />}
        />
      )}
    </ThemedView>
  );
}

const formatTopicDetails = ({ last_update_time, single_doc_cnt }: TopicRecord) =>
  `${last_update_time ? formatTimeAgo(last_update_time) : ''} · ${getArticleCountText(single_doc_cnt)}`;

/**
 * The fields that identify and describe a topic in the list. If only others change, such as
 * `related_article`, the list counts as unchanged.
 */
const pickShownFields = (topic: TopicRecord) => ({
  topic_id: topic.topic_id,
  name: topic.name,
  hook: topic.hook,
  surface_url: topic.surface_url,
  last_update_time: topic.last_update_time,
  single_doc_cnt: topic.single_doc_cnt,
});

/** Reports how long each topic was listed, when the list changes or the screen unmounts. */
function useViewReports(topics: TopicRecord[] = []): void {
  const { capture } = useAnalytics();
  const report = useEffectEvent((topic: TopicRecord, duration: number) =>
    capture('topic_hotrank_item_viewed', { content_entity: topicEntity(topic), duration }),
  );
  const serializedTopics = JSON.stringify(topics.map(pickShownFields));
  useEffect(() => {
    const start = Date.now();
    const listed: TopicRecord[] = JSON.parse(serializedTopics);
    return () => listed.forEach((topic) => report(topic, Date.now() - start));
  }, [serializedTopics]);
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { padding: 16, paddingTop: 8, gap: 12 },
});
