import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { NextPageState } from '@/components/loading/NextPageState';
import { topicEntity, topicRoute } from '@/components/topics/topic-record';
import { UfoIcon } from '@/components/UfoIcon';
import { impact } from '@/platform/haptics';
import type { TopicRecord } from '@/services/api/types/topics';
import { type useTodayTopicsInfinite, useSubscribeTopic } from '@/services/query/topics';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { Button } from '@/ui/Button';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

import { useTopicHistory } from './MyTopicsSectionHeader';
import { TopicInfoCard } from './TopicInfoCard';
import { TopicItem } from './TopicItem';
import type { useTopicExposures } from './use-topic-exposures';

interface MyTopicsSectionProps {
  topics: TopicRecord[];
  query: ReturnType<typeof useTodayTopicsInfinite>;
  exposures: ReturnType<typeof useTopicExposures>;
}

/** Today's topics from the channels that the user has subscribed to. */
export function MyTopicsSection({ topics, query, exposures }: MyTopicsSectionProps) {
  const router = useRouter();
  const { capture } = useAnalytics();
  const requireLogin = useRequireLogin();
  const { mutateAsync: toggle } = useSubscribeTopic();
  const [overlayTopicId, setOverlayTopicId] = useState<string>();
  const removal = useScreenTask(overlayTopicId);

  if (topics.length === 0) return <NoTopics />;

  const open = (topic: TopicRecord) => {
    capture('topic_newest_item_clicked', { content_entity: topicEntity(topic) });
    router.push(topicRoute({ topic_id: topic.topic_id }));
  };
  const showOverlay = (topicId?: string) => {
    if (topicId) impact('medium');
    setOverlayTopicId(topicId);
  };
  const remove = ({ topic_id }: TopicRecord) =>
    requireLogin(() =>
      removal.run(async () => {
        try {
          await toggle({ topicId: topic_id, isSubscribed: true });
          setOverlayTopicId((shown) => (shown === topic_id ? undefined : shown));
          toast.success('移出成功');
        } catch (error) {
          toastFailure(error, '移出失败，请重试');
        }
      }),
    );

  return (
    <>
      <TopicInfoCard />
      <View onLayout={({ nativeEvent }) => exposures.onListLayout(nativeEvent.layout.y)}>
        {topics.map((topic) => (
          <TopicItem
            key={topic.topic_id}
            item={topic}
            showOverlay={overlayTopicId === topic.topic_id}
            isRemoving={removal.busy && overlayTopicId === topic.topic_id}
            onPress={open}
            onOverlay={showOverlay}
            onRemove={remove}
            onRowLayout={exposures.onRowLayout}
          />
        ))}
      </View>
      <NextPageState
        query={query}
        moreText="上拉加载更多"
        endText="小芯还在持续为你聚合更多专题～"
      />
    </>
  );
}

function NoTopics() {
  const router = useRouter();
  const colors = useColors();
  const { capture } = useAnalytics();
  const openHistory = useTopicHistory();
  return (
    <View style={styles.empty}>
      <UfoIcon size={48} color={colors.color_gray_3} line={colors.text_disable} />
      <View>
        <ThemedText tone="text_second" style={styles.emptyText}>
          今天你订阅的内容还没有专题
        </ThemedText>
        <ThemedText tone="text_second" style={styles.emptyText}>
          一会再来看看吧～
        </ThemedText>
      </View>
      <View style={styles.buttons}>
        <Button
          label="查看专题热榜"
          onPress={() => {
            capture('topic_hotrank_click', {});
            router.push('/hot-topics');
          }}
        />
        <Button variant="outlined" label="查看历史专题" onPress={openHistory} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  empty: { alignItems: 'center', gap: 16, paddingVertical: 32 },
  emptyText: { fontSize: 14, lineHeight: 21, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12 },
});
