import { useRouter } from 'expo-router';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { articleEntity, type ContentEntity } from '@/components/cards/card-analytics';
import { FoundArticleRow } from '@/components/cards/FoundArticleRow';
import { useOpenArticle } from '@/components/cards/open-article';
import { channelRoute } from '@/components/channel/channel-route';
import { FoundChannelRow } from '@/components/channel/FoundChannelRow';
import { UpdateStatusBadge } from '@/components/channel/source-badges';
import { formatSubscribeCount } from '@/components/channel/subscriber-count';
import { SubscriptionToggle } from '@/components/channel/SubscriptionToggle';
import { HighlightText } from '@/components/search/HighlightText';
import { FoundTopicRow } from '@/components/topics/FoundTopicRow';
import { topicEntity, topicRoute } from '@/components/topics/topic-record';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { FeedEntry } from '@/services/api/types/feed';
import type { TopicRecord } from '@/services/api/types/topics';
import { useAnalytics } from '@/shell/analytics/analytics';
import { FontWeights } from '@/ui/colors';
import { useAccent, useColors } from '@/ui/theme';

import { getChannelUpdateStatus, isOfficialChannel, OfficialBadge } from './channel-badges';
import type { Result } from './results';

interface RowProps {
  /** The search text, which is highlighted in titles. */
  keyword: string;
  style?: StyleProp<ViewStyle>;
}

interface ResultRowProps extends RowProps {
  result: Result;
  onToggle: (channel: SubscriptionChannel) => Promise<void>;
}

export function ResultRow({ result, onToggle, ...rest }: ResultRowProps) {
  if (result.kind === 'topic') return <TopicResult topic={result.topic} {...rest} />;
  if (result.kind === 'article') return <ArticleResult article={result.article} {...rest} />;
  return <ChannelResult channel={result.channel} onToggle={onToggle} {...rest} />;
}

function useResultReport() {
  const { capture } = useAnalytics();
  return (content_entity: ContentEntity) => capture('search_result_clicked', { content_entity });
}

interface ChannelResultProps extends RowProps {
  channel: SubscriptionChannel;
  onToggle: ResultRowProps['onToggle'];
}

function ChannelResult({ channel, keyword, onToggle, style }: ChannelResultProps) {
  const colors = useColors();
  const accent = colors[useAccent()];
  const router = useRouter();
  const report = useResultReport();
  const { channel_id, name, last_7_article_count = 0 } = channel;
  const open = () => {
    report({ entity_type: 'channel', entity_id: channel_id, entity_title: name, channel_id });
    router.push(channelRoute(channel));
  };
  return (
    <FoundChannelRow
      channel={channel}
      onPress={open}
      isFramed
      name={
        <View style={styles.nameRow}>
          <HighlightText
            text={name}
            keyword={keyword}
            highlightColor={accent}
            numberOfLines={1}
            style={styles.name}
          />
          {isOfficialChannel(channel) && <OfficialBadge />}
          <UpdateStatusBadge status={getChannelUpdateStatus(channel)} />
        </View>
      }
      description={channel.description ?? ''}
      descriptionTone="text_third"
      facts={`七日更新${last_7_article_count}篇文章 · ${formatSubscribeCount(channel.subscribe_user_count)}人已订阅`}
      factsSize={12}
      style={style}
    >
      <SubscriptionToggle channel={channel} onToggle={onToggle} subscribedTone="text_disable" />
    </FoundChannelRow>
  );
}

function TopicResult({ topic, keyword, style }: RowProps & { topic: TopicRecord }) {
  const colors = useColors();
  const accent = colors[useAccent()];
  const router = useRouter();
  const report = useResultReport();
  return (
    <FoundTopicRow
      topic={topic}
      name={
        <HighlightText
          text={topic.name}
          keyword={keyword}
          highlightColor={accent}
          numberOfLines={2}
          style={styles.title}
        />
      }
      summary={topic.hook}
      onPress={() => {
        report(topicEntity(topic));
        router.push(topicRoute(topic));
      }}
      style={style}
    />
  );
}

function ArticleResult({ article, keyword, style }: RowProps & { article: FeedEntry }) {
  const colors = useColors();
  const accent = colors[useAccent()];
  const report = useResultReport();
  const openArticle = useOpenArticle('search');
  return (
    <FoundArticleRow
      article={article}
      title={
        <HighlightText
          text={article.title}
          keyword={keyword}
          highlightColor={accent}
          numberOfLines={2}
          style={styles.title}
        />
      }
      onPress={() => {
        report(articleEntity(article));
        openArticle(article);
      }}
      style={style}
    />
  );
}

const styles = StyleSheet.create({
  nameRow: { flexDirection: 'row', alignItems: 'center' },
  name: { ...FontWeights.semibold, flexShrink: 1, fontSize: 15, lineHeight: 22 },
  title: { ...FontWeights.medium, fontSize: 15, lineHeight: 22 },
});
