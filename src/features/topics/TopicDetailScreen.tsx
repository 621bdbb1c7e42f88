import { onlineManager } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';

import { useOpenArticle } from '@/components/cards/open-article';
import { tryAgain } from '@/components/loading/try-again';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { useRouteParams } from '@/platform/navigation/route-params';
import type { TopicRecord } from '@/services/api/types/topics';
import { getUserMessage } from '@/services/http/errors';
import { useTopicDetail } from '@/services/query/topics';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import { pageEntity, reportInteraction } from './report-interaction';
import { TopicFeedList } from './TopicFeedList';
import { TopicHeader } from './TopicHeader';
import { TopicInfoSection } from './TopicInfoSection';
import { TopicSummaryCard } from './TopicSummaryCard';

/** A topic's summary and the articles about it. */
export function TopicDetailScreen() {
  useTrackPageName('topic_detail');
  const colors = useColors();
  const { topic_id: topicId = '' } = useRouteParams<'topic_id'>();
  const { data: topic, isFetching, error, refetch } = useTopicDetail(topicId);
  useRefetchIfMissing(!topic && !isFetching, () => topicId && refetch());

  if (topic) return <Topic key={topicId} topic={topic} />;
  if (isFetching) {
    return (
      <ThemedView style={styles.screen}>
        <ActivityIndicator size="large" color={colors.brand_color_6} style={styles.screen} />
      </ThemedView>
    );
  }
  return <MissingTopic isNotFound={topic === null || !topicId} error={error} onRetry={refetch} />;
}

function Topic({ topic }: { topic: TopicRecord }) {
  const colors = useColors();
  const { capture } = useAnalytics();
  const openArticle = useOpenArticle('topic');
  const scrollY = useSharedValue(0);
  useVisitReports(topic);

  const openSummary = () => {
    const summary = topic.related_article?.[0];
    if (!summary) return;
    reportInteraction(capture, topic, 'summary_clicked');
    openArticle(summary);
  };

  return (
    <ThemedView style={styles.screen}>
      <TopicHeader topic={topic} />
      <TopicInfoSection topic={topic} scrollAnim={scrollY} />
      <View style={[styles.panel, { backgroundColor: colors.bg_container }]}>
        <TopicFeedList
          topicId={topic.topic_id}
          header={<TopicSummaryCard topic={topic} onViewSummary={openSummary} />}
          scrollY={scrollY}
          onEmpty={() => capture('topic_empty_state_viewed', { content_entity: pageEntity(topic) })}
        />
      </View>
    </ThemedView>
  );
}

/** Reports the visit, and on unmount its duration, including the time on screens opened from it. */
function useVisitReports(topic: TopicRecord): void {
  const { capture } = useAnalytics();
  const report = useEffectEvent((event: string, properties?: object) =>
    capture(event, { content_entity: pageEntity(topic), ...properties }),
  );
  useEffect(() => {
    const start = Date.now();
    report('topic_detail_viewed');
    return () =>
      report('topic_detail_duration', {
        duration_seconds: Math.round((Date.now() - start) / 1000),
      });
  }, []);
}

interface MissingTopicProps {
  /** The topic doesn't exist, or the URL has no topic id. */
  isNotFound: boolean;
  error: Error | null;
  onRetry: () => unknown;
}

function MissingTopic({ isNotFound, error, onRetry }: MissingTopicProps) {
  const failure = onlineManager.isOnline() ? '加载失败，请重试' : '网络不可用，请检查网络连接';
  const message = isNotFound
    ? '该专题可能已被删除或暂时无法访问'
    : (getUserMessage(error) ?? failure);
  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title="专题详情" />
      <View style={styles.missing}>
        <ThemedText style={styles.title}>暂无内容</ThemedText>
        <ThemedText tone="text_second" style={styles.message}>
          {message}
        </ThemedText>
        <Button label="重新加载" onPress={() => tryAgain(onRetry)} />
      </View>
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  panel: {
    flex: 1,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    overflow: 'hidden',
  },
  missing: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 24 },
  title: { ...FontWeights.semibold },
  message: { marginBottom: 12, fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
