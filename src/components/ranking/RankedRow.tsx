import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';

import { FoundArticleRow } from '@/components/cards/FoundArticleRow';
import { useOpenArticle } from '@/components/cards/open-article';
import { FoundChannelRow } from '@/components/channel/FoundChannelRow';
import { subscriberLine } from '@/components/channel/subscriber-count';
import { SubscriptionToggle } from '@/components/channel/SubscriptionToggle';
import { parseHighlightText } from '@/components/parse-highlight-text';
import { FoundTopicRow } from '@/components/topics/FoundTopicRow';
import { topicRoute } from '@/components/topics/topic-record';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { FeedEntry } from '@/services/api/types/feed';
import type { TopicRecord } from '@/services/api/types/topics';
import { useArticlePrefetch } from '@/services/query/articles';
import { FontWeights } from '@/ui/colors';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { RankBadge } from './RankBadge';

interface RankedProps {
  rank: number;
  /** Renders the row as a separate card. */
  isCard: boolean;
}

interface RankedChannelProps extends RankedProps {
  channel: SubscriptionChannel;
  onToggle: (channel: SubscriptionChannel) => Promise<void>;
}

export function RankedChannel({ channel, rank, isCard, onToggle }: RankedChannelProps) {
  const colors = useColors();
  const router = useRouter();
  const { channel_id, description } = channel;
  return (
    <FoundChannelRow
      channel={channel}
      onPress={() => router.push({ pathname: '/channel-detail', params: { channel_id } })}
      isFramed
      rank={<RankBadge rank={rank} />}
      description={description || undefined}
      descriptionTone={isCard ? 'text_third' : 'text_second'}
      facts={subscriberLine(channel)}
      factsTone="text_disable"
      style={isCard ? [styles.card, { backgroundColor: colors.bg_container }] : styles.channel}
    >
      <SubscriptionToggle channel={channel} onToggle={onToggle} subscribedTone="text_disable" />
    </FoundChannelRow>
  );
}

export function RankedTopic({ topic, rank, isCard }: RankedProps & { topic: TopicRecord }) {
  const colors = useColors();
  const accent = colors[useAccent()];
  const router = useRouter();
  const { name, hook, abstract } = topic;
  return (
    <FoundTopicRow
      topic={topic}
      name={
        <ThemedText numberOfLines={2} style={styles.topic}>
          {name}
        </ThemedText>
      }
      summary={isCard && abstract ? parseHighlightText(abstract, accent) : hook}
      badge={<RankBadge rank={rank} />}
      onPress={() => router.push(topicRoute(topic))}
      style={isCard ? [styles.card, { backgroundColor: colors.bg_container }] : styles.row}
    />
  );
}

export function RankedArticle({ article, rank, isCard }: RankedProps & { article: FeedEntry }) {
  const colors = useColors();
  const openArticle = useOpenArticle('ranking');
  const { prefetch } = useArticlePrefetch();
  return (
    <FoundArticleRow
      article={article}
      title={
        <ThemedText numberOfLines={2} style={styles.article}>
          {article.title}
        </ThemedText>
      }
      badge={<RankBadge rank={rank} />}
      onPress={() => {
        prefetch(article.entry_id, article.channel?.channel_id ?? '');
        openArticle(article);
      }}
      style={[styles.card, { backgroundColor: colors.bg_container }, !isCard && styles.low]}
    />
  );
}

const styles = StyleSheet.create({
  channel: { minHeight: 70, paddingHorizontal: 12 },
  row: { paddingHorizontal: 12, paddingVertical: 10 },
  card: { marginBottom: 14, padding: 12, borderRadius: 16 },
  low: { paddingVertical: 6 },
  topic: { ...FontWeights.medium, fontSize: 16, lineHeight: 22 },
  article: { fontSize: 15, lineHeight: 22 },
});
