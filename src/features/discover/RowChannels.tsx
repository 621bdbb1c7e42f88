import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';

import { useSubscribeAll } from '@/components/channel/use-subscribe-all';
import type { ChannelCard, SubscriptionChannel } from '@/services/api/types/channels';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol } from '@/ui/IconSymbol';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface RowChannelsProps {
  cardData: ChannelCard;
  onPressCard?: (card: ChannelCard) => void;
  onPressChannel: (channel: SubscriptionChannel) => void;
}

/** A card with a row of channels and a button that subscribes to all of them. */
export function RowChannels({ cardData, onPressCard, onPressChannel }: RowChannelsProps) {
  const colors = useColors();
  const { busy, subscribeAll } = useSubscribeAll();
  const { card_name, channels = [] } = cardData;
  const canSubscribe = channels.some(({ has_subscribed }) => !has_subscribed);

  return (
    <View style={[styles.box, { backgroundColor: colors.bg_container }]}>
      <View style={[styles.header, { borderColor: colors.bg_default }]}>
        <Touchable
          accessibilityRole="link"
          disabled={!onPressCard}
          onPress={() => onPressCard?.(cardData)}
          style={styles.about}
        >
          <ThemedText numberOfLines={1} style={styles.name}>
            {card_name}
          </ThemedText>
          <ThemedText tone="text_third" style={styles.count}>
            {channels.length}
          </ThemedText>
          <IconSymbol name="chevron.right" size={16} color={colors.text_third} />
        </Touchable>
        <Touchable
          accessibilityRole="button"
          accessibilityLabel={`${canSubscribe ? '一键订阅' : '已订阅'}${card_name}`}
          aria-busy={busy}
          disabled={!canSubscribe || busy}
          hitSlop={10}
          onPress={() => subscribeAll(channels)}
          style={[styles.all, { backgroundColor: colors.bg_float }]}
        >
          {busy ? (
            <ActivityIndicator size="small" color={colors.brand_color_6} />
          ) : (
            <ThemedText tone={canSubscribe ? 'text_first' : 'text_third'} style={styles.allText}>
              {canSubscribe ? '一键订阅' : '已订阅'}
            </ThemedText>
          )}
        </Touchable>
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.strip}
      >
        {channels.map((channel) => (
          <Touchable
            key={channel.channel_id}
            accessibilityRole="link"
            onPress={() => onPressChannel(channel)}
            style={styles.channel}
          >
            <FallbackImage
              uri={channel.surface_url}
              recyclingKey={channel.channel_id}
              cachePolicy={CACHE_POLICIES.avatar}
              style={styles.avatar}
            />
            <ThemedText numberOfLines={1} style={styles.channelName}>
              {channel.name}
            </ThemedText>
          </Touchable>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { marginBottom: 12, borderRadius: 12 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    height: 44,
    paddingHorizontal: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  about: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 4, height: '100%' },
  name: { ...FontWeights.semibold, flexShrink: 1, maxWidth: 180, fontSize: 12, lineHeight: 18 },
  count: { fontSize: 12, lineHeight: 18 },
  all: {
    minWidth: 56,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 12,
  },
  allText: { ...FontWeights.medium, fontSize: 10, lineHeight: 16 },
  strip: { gap: 6, padding: 10 },
  channel: { width: 48, alignItems: 'center', gap: 4 },
  avatar: { width: 42, height: 42, borderRadius: 12 },
  channelName: { alignSelf: 'stretch', fontSize: 10, lineHeight: 14, textAlign: 'center' },
});
