import { type ReactNode, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useSubscriptionToggle } from '@/components/channel/use-subscription-toggle';
import { LoadFailed } from '@/components/loading/LoadFailed';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useAnalytics } from '@/shell/analytics/analytics';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { RankedArticle, RankedChannel, RankedTopic } from './RankedRow';
import { type HotListKind, RankingTabs } from './RankingTabs';
import { useRankings } from './use-rankings';

interface HotListWidgetProps {
  showTabs?: boolean;
  /** The selected tab at first, and again whenever this prop changes. */
  defaultTab?: HotListKind;
  pageSize?: number;
  /** Shows the ranking in pages instead of all at once. */
  showPagination?: boolean;
  title?: string;
  variant?: 'list' | 'card';
  /** Only for the "card" variant: renders another card behind all rows. */
  useContainer?: boolean;
  paddingTop?: number;
  renderLoading?: (kind: HotListKind) => ReactNode;
}

/** Rankings of channels, topics and articles. Render it inside a vertical scroll view. */
export function HotListWidget({
  showTabs = true,
  defaultTab = 'channel',
  pageSize = 10,
  showPagination = false,
  title,
  variant = 'list',
  useContainer = true,
  paddingTop = 16,
  renderLoading,
}: HotListWidgetProps) {
  const colors = useColors();
  const { capture } = useAnalytics();
  const { data: rankings, isFetching, refetch } = useRankings();
  const isLoading = isFetching && !rankings;
  const { toggle, ConfirmDialogHolder } = useSubscriptionToggle();
  // Reset the selection when these props change: without tabs, the user could not change it back.
  const resetKey = `${showTabs} ${defaultTab}`;
  const [selection, setSelection] = useState({ resetKey, kind: defaultTab, page: 0 });
  if (selection.resetKey !== resetKey) setSelection({ resetKey, kind: defaultTab, page: 0 });
  const { kind, page } = selection;

  const isCard = variant === 'card';
  const count = rankings?.[kind].length ?? 0;
  const pages = Math.ceil(count / pageSize);
  const start = page * pageSize;
  const visibleItems = <Item,>(items: Item[] = []) =>
    showPagination ? items.slice(start, start + pageSize) : items;

  const toggleRanked = (channel: SubscriptionChannel, rank: number) =>
    toggle(channel, (subscribed) => {
      if (!subscribed) return;
      capture('discover_featured_channel_subscribed', {
        channel_id: channel.channel_id,
        collection_id: '',
        collection_name: '',
        list_index: rank,
      });
    });

  const renderRows = () => {
    const rowProps = (index: number) => ({ rank: start + index + 1, isCard });
    if (kind === 'topic') {
      return visibleItems(rankings?.topic).map((topic, index) => (
        <RankedTopic key={topic.topic_id} topic={topic} {...rowProps(index)} />
      ));
    }
    if (kind === 'article') {
      return visibleItems(rankings?.article).map((article, index) => (
        <RankedArticle key={article.entry_id} article={article} {...rowProps(index)} />
      ));
    }
    return visibleItems(rankings?.channel).map((channel, index) => (
      <RankedChannel
        key={channel.channel_id}
        channel={channel}
        onToggle={(pressed) => toggleRanked(pressed, rowProps(index).rank)}
        {...rowProps(index)}
      />
    ));
  };

  const hasCard = !isCard || useContainer;
  const content = (
    <>
      {isLoading ? (
        <ActivityIndicator size="small" color={colors.brand_color_6} style={styles.state} />
      ) : !rankings ? (
        <LoadFailed onRetry={refetch} style={styles.state} />
      ) : count === 0 ? (
        <View style={styles.state}>
          <ThemedText tone="text_third">暂无数据</ThemedText>
        </View>
      ) : (
        renderRows()
      )}
      {showPagination && pages > 1 && (
        <View
          style={[
            styles.paging,
            hasCard ? [styles.ruled, { borderColor: colors.border_secondary }] : styles.apart,
          ]}
        >
          {page > 0 ? (
            <PageButton
              label="上一页"
              icon={hasCard ? 'chevron.left' : undefined}
              onPress={() => setSelection({ ...selection, page: page - 1 })}
            />
          ) : (
            <View />
          )}
          {page < pages - 1 && (
            <PageButton
              label="下一页"
              icon={hasCard ? 'chevron.right' : undefined}
              onPress={() => setSelection({ ...selection, page: page + 1 })}
            />
          )}
        </View>
      )}
    </>
  );

  return (
    <View style={[styles.widget, { paddingTop }]}>
      {!!title && <ThemedText style={styles.title}>{title}</ThemedText>}
      {showTabs && (
        <RankingTabs
          active={kind}
          onChange={(next) => setSelection({ ...selection, kind: next, page: 0 })}
        />
      )}
      {isLoading && renderLoading ? (
        renderLoading(kind)
      ) : hasCard ? (
        <View
          style={[
            styles.container,
            { backgroundColor: colors.bg_container },
            showTabs && kind === 'channel' && styles.joined,
          ]}
        >
          {content}
        </View>
      ) : (
        content
      )}
      {ConfirmDialogHolder}
    </View>
  );
}

interface PageButtonProps {
  label: string;
  icon?: 'chevron.left' | 'chevron.right';
  onPress: () => void;
}

function PageButton({ label, icon, onPress }: PageButtonProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      onPress={onPress}
      style={[styles.pageButton, icon === 'chevron.left' && styles.reversed]}
    >
      <ThemedText tone="text_second" style={styles.small}>
        {label}
      </ThemedText>
      {icon && <IconSymbol name={icon} size={14} color={colors.text_second} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  widget: { paddingHorizontal: 16 },
  title: { ...FontWeights.semibold, marginBottom: 8 },
  container: { paddingTop: 10, borderRadius: 12 },
  joined: { borderTopLeftRadius: 0 },
  state: { flex: 0, height: 200, alignItems: 'center', justifyContent: 'center' },
  paging: { flexDirection: 'row', justifyContent: 'space-between' },
  ruled: { marginHorizontal: 12, borderTopWidth: StyleSheet.hairlineWidth },
  apart: { marginTop: 8 },
  pageButton: { flexDirection: 'row', alignItems: 'center', gap: 2, height: 44 },
  reversed: { flexDirection: 'row-reverse' },
  small: { fontSize: 12, lineHeight: 18 },
});
