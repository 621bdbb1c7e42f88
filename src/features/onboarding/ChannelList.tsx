import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { LoadState } from '@/components/loading/LoadState';
import { NextPageState } from '@/components/loading/NextPageState';
import { useNextPage } from '@/components/loading/use-next-page';
import { FlashList } from '@/platform/scrolling/flash-list';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { useChannelSearch } from '@/services/query/channels';
import { withAlpha } from '@/ui/format/color';
import { useColors } from '@/ui/theme';

import { ChannelRow } from './ChannelRow';
import { NoChannels } from './NoChannels';

interface ChannelListProps {
  search: ReturnType<typeof useChannelSearch>;
  channels: SubscriptionChannel[];
  isChosen: (channel: SubscriptionChannel) => boolean;
  onToggle: (channel: SubscriptionChannel) => void;
}

export function ChannelList({ search, channels, isChosen, onToggle }: ChannelListProps) {
  const colors = useColors();
  const { isFetching, isSuccess } = search;
  const loadMore = useNextPage(search);
  const isEmpty = channels.length === 0;

  if (isEmpty && isSuccess && !isFetching) return <NoChannels />;
  if (isEmpty) return <LoadState query={search} style={styles.area} />;

  return (
    <View style={styles.area}>
      <FlashList
        data={channels}
        keyExtractor={({ channel_id }) => channel_id}
        extraData={isChosen}
        renderItem={({ item }) => (
          <ChannelRow channel={item} chosen={isChosen(item)} onPress={() => onToggle(item)} />
        )}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        showsVerticalScrollIndicator={false}
        onEndReachedThreshold={0.5}
        onEndReached={loadMore}
        ListFooterComponent={<NextPageState query={search} />}
      />
      {/* The wrapper lets touches through; `LinearGradient` itself would block them. */}
      <View style={styles.fade}>
        <LinearGradient
          colors={[withAlpha(colors.bg_default, 0) ?? 'transparent', colors.bg_default]}
          style={StyleSheet.absoluteFill}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, marginTop: 6, marginBottom: 10 },
  fade: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 16,
    pointerEvents: 'none',
  },
});
