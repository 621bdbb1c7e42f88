import { StyleSheet, View } from 'react-native';

import { ChannelFilterHint } from '@/components/channel/ChannelFilterHint';
import type { FilterGroup } from '@/components/channel/filter-groups';
import { UfoIcon } from '@/components/UfoIcon';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { ReadFilter } from '@/services/query/feed';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface EmptyFeedProps {
  filter: ReadFilter;
  /** Only on a single channel's page. */
  channel?: SubscriptionChannel | null;
  groups: FilterGroup[];
}

export function EmptyFeed({ filter, channel, groups }: EmptyFeedProps) {
  const colors = useColors();
  const isUnread = filter === 'unread';
  const isFilteredOut = !isUnread && groups.length > 0 && !channel?.last_7_article_count;
  return (
    <View style={styles.area}>
      <UfoIcon size={96} color={colors.color_gray_3} line={colors.color_gray_5} />
      <ThemedText tone="text_second">{isUnread ? '暂无未读文章' : '暂无文章'}</ThemedText>
      {isFilteredOut && <ChannelFilterHint channel={channel} groups={groups} variant="empty" />}
      <ThemedText tone="text_third" style={styles.hint}>
        {isFilteredOut
          ? '先去其他频道看看吧'
          : isUnread
            ? '文章已经读完了，去看看其他内容吧'
            : '暂无文章，先去其他频道看看吧'}
      </ThemedText>
    </View>
  );
}

/** Shown instead of a stack of large cards. */
export function EmptyStack({ height }: { height: number }) {
  return (
    <View style={[styles.stack, { height }]}>
      <ThemedText tone="text_third" style={styles.stackText}>
        暂无订阅内容
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', gap: 8, paddingTop: 80, paddingHorizontal: 24 },
  stack: { alignItems: 'center', justifyContent: 'center' },
  stackText: { fontSize: 15, lineHeight: 22 },
  hint: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
