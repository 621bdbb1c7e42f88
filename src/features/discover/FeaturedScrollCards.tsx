import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { FoundChannelRow } from '@/components/channel/FoundChannelRow';
import { subscriberLine } from '@/components/channel/subscriber-count';
import { SubscriptionToggle } from '@/components/channel/SubscriptionToggle';
import type {
  ChannelCard,
  ChannelCardContainer,
  SubscriptionChannel,
} from '@/services/api/types/channels';
import { useAnalytics } from '@/shell/analytics/analytics';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { CollectionViewTracker } from './collection';
import { CornerDecoration } from './CornerDecoration';

const MAX_CHANNELS = 3;

interface CardActions {
  onSubscribe: (channel: SubscriptionChannel) => Promise<void>;
  onCardPress: (card: ChannelCard) => void;
  onChannelPress: (channel: SubscriptionChannel) => void;
  pageName?: string;
}

interface FeaturedScrollCardsProps extends CardActions {
  container: ChannelCardContainer;
  /** Whether the pane that contains this row is visible. */
  isShown: boolean;
}

/** A horizontal list of collections. */
export function FeaturedScrollCards({ container, isShown, ...actions }: FeaturedScrollCardsProps) {
  const { capture } = useAnalytics();
  const [viewTracker] = useState(
    () =>
      new CollectionViewTracker((card) =>
        capture('discover_collection_viewed', collectionProperties(card)),
      ),
  );
  useEffect(() => viewTracker.setShown(isShown), [viewTracker, isShown]);

  return (
    <FlatList
      horizontal
      data={container.card_infos ?? []}
      keyExtractor={({ card_id }, index) => `${card_id} ${index}`}
      renderItem={({ item, index }) => <Collection card={item} index={index} {...actions} />}
      viewabilityConfig={viewTracker.viewabilityConfig}
      onViewableItemsChanged={viewTracker.onViewableItemsChanged}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.cards}
    />
  );
}

const collectionProperties = ({ card_id = '', card_name = '' }: ChannelCard) => ({
  collection_id: card_id,
  collection_name: card_name,
});

interface CollectionProps extends CardActions {
  card: ChannelCard;
  index: number;
}

function Collection({
  card,
  index,
  onSubscribe,
  onCardPress,
  onChannelPress,
  pageName = 'discover_featured',
}: CollectionProps) {
  const colors = useColors();
  const { capture } = useAnalytics();
  return (
    <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
      <CornerDecoration index={index} />
      <Touchable
        accessibilityRole="link"
        onPress={() => {
          capture('discover_collection_clicked', collectionProperties(card));
          onCardPress(card);
        }}
        style={[styles.header, { borderColor: colors.color_gray_1 }]}
      >
        <ThemedText numberOfLines={1} style={styles.name}>
          {card.card_name}
        </ThemedText>
        <IconSymbol name="chevron.right" size={16} color={colors.text_third} />
      </Touchable>
      {card.channels?.slice(0, MAX_CHANNELS).map((channel) => (
        <FoundChannelRow
          key={channel.channel_id}
          channel={channel}
          onPress={() => {
            capture('channel_card_clicked', {
              channel_id: channel.channel_id,
              page_name: pageName,
            });
            onChannelPress(channel);
          }}
          description={channel.description || undefined}
          facts={subscriberLine(channel)}
          style={styles.channel}
        >
          <SubscriptionToggle
            channel={channel}
            onToggle={onSubscribe}
            onPress={() =>
              capture('discover_featured_channel_subscribed', {
                channel_id: channel.channel_id,
                ...collectionProperties(card),
              })
            }
          />
        </FoundChannelRow>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  cards: { gap: 12, paddingHorizontal: 16 },
  card: { width: 320, paddingVertical: 12, borderRadius: 16, overflow: 'hidden' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginHorizontal: 12,
    paddingVertical: 8,
    borderBottomWidth: 1,
  },
  name: { ...FontWeights.semibold, flexShrink: 1, fontSize: 14, lineHeight: 22 },
  channel: { minHeight: 80, paddingHorizontal: 12 },
});
