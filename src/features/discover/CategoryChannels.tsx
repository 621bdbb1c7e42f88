import { useRouter } from 'expo-router';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { channelRoute } from '@/components/channel/channel-route';
import { FoundChannelRow } from '@/components/channel/FoundChannelRow';
import { subscriberLine } from '@/components/channel/subscriber-count';
import { SubscriptionToggle } from '@/components/channel/SubscriptionToggle';
import { useSubscriptionToggle } from '@/components/channel/use-subscription-toggle';
import { LoadFailed } from '@/components/loading/LoadFailed';
import { NextPageState } from '@/components/loading/NextPageState';
import { useNextPage } from '@/components/loading/use-next-page';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { FlashList, type FlashListRef } from '@/platform/scrolling/flash-list';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useCategoryChannels } from '@/services/query/channels';
import { joinPages } from '@/services/query/paging';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { collectionRoute } from './collection';
import { ChannelListSkeleton } from './DiscoverSkeletons';
import { NoChannels } from './NoChannels';
import { RowChannels } from './RowChannels';

interface CategoryChannelsProps {
  category: number;
  /** Sent as `collection_name` in analytics events. */
  collectionName: string;
  isSubcategory: boolean;
  /** Scroll offset of each category's list, which is restored when the list is shown again. */
  scrollOffsets: Map<number, number>;
}

export function CategoryChannels(props: CategoryChannelsProps) {
  const { category, collectionName, isSubcategory, scrollOffsets } = props;
  const router = useRouter();
  const { capture } = useAnalytics();
  const { toggle, ConfirmDialogHolder } = useSubscriptionToggle();
  const query = useCategoryChannels(category);
  const { data, isFetching, refetch } = query;
  const loadMore = useNextPage(query);
  const list = useRef<FlashListRef<SubscriptionChannel>>(null);
  const isMissing = !data && !isFetching;
  useRefetchIfMissing(isMissing, refetch);

  if (isMissing) return <LoadFailed onRetry={refetch} />;
  if (!data) {
    return (
      <View style={styles.loading}>
        <ChannelListSkeleton showSubTabRow={false} />
      </View>
    );
  }

  const channels = joinPages(
    data.pages,
    (page) => page.channels,
    ({ channel_id }) => channel_id,
  );
  const cards = data.pages
    .flatMap((page) => page.card_containers ?? [])
    .flatMap((container) => container.card_infos ?? []);

  const open = (channel: SubscriptionChannel) => router.push(channelRoute(channel));
  const toggleListed = (channel: SubscriptionChannel) =>
    toggle(channel, (subscribed) => {
      if (!subscribed) return;
      const index = channels.findIndex(({ channel_id }) => channel_id === channel.channel_id);
      capture('discover_more_channels_subscribed', {
        channel_id: channel.channel_id,
        list_index: index < 0 ? undefined : index,
        collection_name: collectionName,
      });
    });

  return (
    <>
      <FlashList
        ref={list}
        data={channels}
        keyExtractor={({ channel_id }) => channel_id}
        renderItem={({ item }) => (
          <ChannelListItem channel={item} onPress={open} onSubscribe={toggleListed} />
        )}
        ListHeaderComponent={
          <View style={styles.header}>
            {isSubcategory && <FilterTip />}
            {cards.map((card, index) => (
              <RowChannels
                key={`${card.card_id} ${index}`}
                cardData={card}
                onPressCard={card.card_id ? () => router.push(collectionRoute(card)) : undefined}
                onPressChannel={open}
              />
            ))}
          </View>
        }
        ListEmptyComponent={cards.length > 0 ? null : NoChannels}
        ListFooterComponent={
          channels.length > 0 ? (
            <NextPageState query={query} endText="啊哦~到底了！搜索或添加更多频道试试吧" />
          ) : null
        }
        onLoad={() => {
          const offset = scrollOffsets.get(category);
          if (offset) list.current?.scrollToOffset({ offset, animated: false });
        }}
        onScroll={({ nativeEvent }) => scrollOffsets.set(category, nativeEvent.contentOffset.y)}
        scrollEventThrottle={16}
        onEndReached={loadMore}
        onEndReachedThreshold={0.3}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
      />
      {ConfirmDialogHolder}
    </>
  );
}

interface ChannelListItemProps {
  channel: SubscriptionChannel;
  onPress: (channel: SubscriptionChannel) => void;
  onSubscribe: (channel: SubscriptionChannel) => Promise<void>;
}

const ChannelListItem = ({ channel, onPress, onSubscribe }: ChannelListItemProps) => (
  <FoundChannelRow
    channel={channel}
    onPress={() => onPress(channel)}
    side={46}
    radius={10}
    description={channel.description?.trim() || undefined}
    facts={subscriberLine(channel)}
    factsTone="text_disable"
    style={styles.row}
  >
    <SubscriptionToggle
      channel={channel}
      onToggle={onSubscribe}
      fill="bg_container"
      subscribedTone="text_disable"
    />
  </FoundChannelRow>
);

function FilterTip() {
  const colors = useColors();
  return (
    <View
      style={[
        styles.tip,
        { borderColor: colors.color_gray_4, backgroundColor: colors.color_gray_2 },
      ]}
    >
      <ThemedText tone="text_second" style={styles.tipText}>
        这类频道能按自然语言描述的主题，自动筛选信源文章
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  loading: { flex: 1, paddingHorizontal: 12 },
  content: { paddingHorizontal: 12, paddingBottom: 16 },
  header: { paddingTop: 12 },
  row: { marginBottom: 6, paddingVertical: 10 },
  tip: { marginBottom: 12, padding: 12, borderWidth: 1, borderRadius: 12 },
  tipText: { fontSize: 14, lineHeight: 22 },
});
