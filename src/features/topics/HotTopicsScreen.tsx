import { useRouter } from 'expo-router';
import { useState } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LoadState } from '@/components/loading/LoadState';
import type { TopicRecord } from '@/services/api/types/topics';
import { useHotTopics } from '@/services/query/hot-list';
import { FallbackImage } from '@/ui/FallbackImage';
import { formatTimeAgo } from '@/ui/format/time';
import { getOssImageUrl } from '@/ui/oss-image';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { Touchable } from '@/ui/Touchable';

import { RankBadge } from './RankBadge';

export function HotTopicsScreen() {
  const insets = useSafeAreaInsets();
  const ranking = useHotTopics();
  const { data: topics, refetch } = ranking;
  const [isRefreshing, setRefreshing] = useState(false);

  const refresh = async () => {
    setRefreshing(true);
    await refetch();
    setRefreshing(false);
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
          renderItem={({ item, index }) => <TopicCard topic={item} rank={index + 1} />}
          contentContainerStyle={[styles.list, { paddingBottom: insets.bottom + 16 }]}
          refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
        />
      )}
    </ThemedView>
  );
}

function TopicCard({ topic, rank }: { topic: TopicRecord; rank: number }) {
  const colors = useColors();
  const router = useRouter();
  const { topic_id, name, hook, surface_url, last_update_time, single_doc_cnt = 0 } = topic;
  const updated = last_update_time ? formatTimeAgo(last_update_time) : '';

  return (
    <Touchable
      accessibilityRole="button"
      onPress={() =>
        router.push({ pathname: '/topic-detail', params: { topic_id, topic_name: name } })
      }
      style={[styles.card, { backgroundColor: colors.bg_container }]}
    >
      <FallbackImage uri={getOssImageUrl(surface_url, 216, 216)} style={styles.cover} />
      <View style={styles.texts}>
        <ThemedText style={styles.name} numberOfLines={2}>
          {name}
        </ThemedText>
        {!!hook && (
          <ThemedText tone="text_second" style={styles.hook} numberOfLines={1}>
            {hook}
          </ThemedText>
        )}
        <View style={styles.meta}>
          <ThemedText tone="text_third" style={styles.facts} numberOfLines={1}>
            {`${updated} · 聚合${single_doc_cnt}篇文章`}
          </ThemedText>
          <RankBadge rank={rank} />
        </View>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { padding: 16, paddingTop: 8, gap: 12 },
  card: { flexDirection: 'row', gap: 12, padding: 12, borderRadius: 12 },
  cover: { width: 72, height: 72, borderRadius: 8 },
  texts: { flex: 1, gap: 4 },
  name: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
  hook: { fontSize: 13, lineHeight: 18 },
  meta: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 'auto' },
  facts: { flex: 1, fontSize: 12, lineHeight: 18 },
});
