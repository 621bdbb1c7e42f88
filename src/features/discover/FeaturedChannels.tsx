import { useRouter } from 'expo-router';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useSubscriptionToggle } from '@/components/channel/use-subscription-toggle';
import { LoadFailed } from '@/components/loading/LoadFailed';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { HotListWidget } from '@/components/ranking/HotListWidget';
import type { ChannelCategory, SubscriptionChannel } from '@/services/api/types/channels';
import { useFeaturedChannels } from '@/services/query/channels';
import { FontWeights } from '@/ui/colors';
import { ThemedText } from '@/ui/ThemedText';

import { collectionRoute } from './collection';
import { FeaturedContentSkeleton } from './DiscoverSkeletons';
import { FeaturedScrollCards } from './FeaturedScrollCards';
import { RecommendSection } from './RecommendSection';

interface FeaturedChannelsProps {
  /** The category whose collections are shown. */
  category: ChannelCategory;
  isShown: boolean;
}

/** Recommended channels, the most popular channels, and collections. */
export function FeaturedChannels({ category, isShown }: FeaturedChannelsProps) {
  const router = useRouter();
  const { toggle, ConfirmDialogHolder } = useSubscriptionToggle();
  const { data: containers, isFetching, refetch } = useFeaturedChannels(category.category);
  const isMissing = !containers && !isFetching;
  useRefetchIfMissing(isMissing, refetch);

  const openChannel = ({ channel_id }: SubscriptionChannel) =>
    router.push({ pathname: '/channel-detail', params: { channel_id } });

  return (
    <>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <RecommendSection onChannelPress={openChannel} />
        <HotListWidget
          showTabs={false}
          pageSize={5}
          showPagination
          title="🔥 频道热榜"
          paddingTop={0}
        />
        {isMissing && <LoadFailed onRetry={refetch} />}
        {!containers && isFetching && <FeaturedContentSkeleton />}
        {containers?.map((container) => (
          <View key={container.container_name}>
            <ThemedText style={styles.title}>{container.container_name}</ThemedText>
            <FeaturedScrollCards
              container={container}
              isShown={isShown}
              onSubscribe={toggle}
              onCardPress={(card) => router.push(collectionRoute(card))}
              onChannelPress={openChannel}
            />
          </View>
        ))}
      </ScrollView>
      {ConfirmDialogHolder}
    </>
  );
}

const styles = StyleSheet.create({
  content: { gap: 20, paddingTop: 8, paddingBottom: 24 },
  title: { ...FontWeights.semibold, marginHorizontal: 16, marginBottom: 12 },
});
