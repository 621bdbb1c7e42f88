import { StyleSheet, View } from 'react-native';
import Svg, { Ellipse, Path } from 'react-native-svg';

import { ChannelFilterHint } from '@/components/channel/ChannelFilterHint';
import type { FilterGroup } from '@/components/channel/filter-groups';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { ReadFilter } from '@/services/query/feed';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface EmptyFeedProps {
  filter: ReadFilter;
  /** Of the page of a single channel. */
  channel?: SubscriptionChannel | null;
  groups: FilterGroup[];
}

export function EmptyFeed({ filter, channel, groups }: EmptyFeedProps) {
  const isUnread = filter === 'unread';
  const isFilteredOut = !isUnread && groups.length > 0 && !channel?.last_7_article_count;
  return (
    <View style={styles.area}>
      <Saucer />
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

function Saucer() {
  const { color_gray_3: color, color_gray_5: line } = useColors();
  return (
    <Svg width={96} height={96} viewBox="0 0 96 96">
      <Path d="M36 54 22 88h52L60 54Z" fill={color} opacity={0.5} />
      <Path d="M30 40a18 18 0 0 1 36 0Z" fill={color} stroke={line} strokeWidth={1.5} />
      <Ellipse cx={48} cy={46} rx={36} ry={11} fill={color} stroke={line} strokeWidth={1.5} />
      <Ellipse cx={30} cy={47} rx={3} ry={2} fill={line} />
      <Ellipse cx={48} cy={50} rx={3} ry={2} fill={line} />
      <Ellipse cx={66} cy={47} rx={3} ry={2} fill={line} />
    </Svg>
  );
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', gap: 8, paddingTop: 80, paddingHorizontal: 24 },
  hint: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
