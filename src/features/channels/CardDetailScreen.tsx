/*
 * Loads the channels of one collection by the `card_id` from the route and shows them below a bar
 * with their number and a button that subscribes to all of them. The subscription state is derived
 * from the loaded channels on each render, not stored here. Single rows go through `toggle`, and
 * the bar passes just the channels without a subscription to `subscribeAll`. Until there is data,
 * `LoadState` takes the place of both the bar and the list.
 */
import { Image } from 'expo-image';
import { useRouter } from 'expo-router';
import { ActivityIndicator, FlatList, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { channelRoute } from '@/components/channel/channel-route';
import { useSubscribeAll } from '@/components/channel/use-subscribe-all';
import { useSubscriptionToggle } from '@/components/channel/use-subscription-toggle';
import { LoadState } from '@/components/loading/LoadState';
import { useRouteParams } from '@/platform/navigation/route-params';
import { useCardChannels } from '@/services/query/channels';
import { CARD_CREATOR_LOGO_URL } from '@/settings';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { FontWeights } from '@/ui/colors';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { toast } from '@/ui/toast';
import { Touchable } from '@/ui/Touchable';

import { CardChannelRow } from './CardChannelRow';

/** Lists the channels of a collection, which the server calls a card. */
export function CardDetailScreen() {
  useTrackPageName('channel_management');
  const { card_id, card_name } = useRouteParams<'card_id' | 'card_name'>();
  const colors = useColors();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  // `ConfirmDialogHolder` has to stay in the rendered tree, as it is the place where the dialog of
  // `toggle` appears.
  const { toggle, ConfirmDialogHolder } = useSubscriptionToggle();
  const { busy, subscribeAll } = useSubscribeAll();
  const query = useCardChannels(card_id);
  // The fallback only matters before the first load, when the list isn't rendered yet, but the
  // values below are computed anyway.
  const channels = query.data ?? [];
  // A channel without `has_subscribed` counts as not subscribed. With 5 channels of which 3 have
  // the flag set, `unsubscribed` holds the other 2, and only those are sent.
  const unsubscribed = channels.filter((channel) => !channel.has_subscribed);
  // The length check matters because an empty list has no unsubscribed channels either, and would
  // otherwise count as fully subscribed.
  const isAllSubscribed = channels.length > 0 && unsubscribed.length === 0;

  // Shared by both buttons of the bar. When everything is subscribed, the button on the right is
  // disabled, but the one with the channel count still works, so the toast answers a press there.
  // Both are disabled while a request runs.
  const subscribeToAll = () => {
    if (unsubscribed.length === 0) toast.text('已订阅全部频道');
    else subscribeAll(unsubscribed);
  };

  const pill = { backgroundColor: colors.bg_bottom_tag };
  // The presence of data decides what is shown, not the state of the request. Channels that have
  // loaded therefore stay visible during a later refetch, and an empty array counts as loaded: the
  // bar then shows 0 channels and the closing line is left out.
  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title={card_name || '频道列表'} />
      {!query.data ? (
        // Without a card id a retry would be useless, so only show the spinner.
        <LoadState query={card_id ? query : { isFetching: true, refetch: query.refetch }} />
      ) : (
        <>
          <View style={styles.bar}>
            <Touchable
              accessibilityRole="button"
              disabled={busy}
              onPress={subscribeToAll}
              style={[styles.stats, pill]}
            >
              <ThemedText tone="text_second" style={[styles.half, styles.text]}>
                {`共 ${channels.length} 个频道`}
              </ThemedText>
              <View style={styles.divider} />
              {/* Without its own `onPress`, a press here would trigger the outer button. */}
              <Pressable accessible={false} onPress={() => {}} style={styles.half}>
                <Image source={{ uri: CARD_CREATOR_LOGO_URL }} style={styles.logo} />
                <ThemedText tone="text_second" style={styles.text}>
                  创建者
                </ThemedText>
              </Pressable>
            </Touchable>
            <Touchable
              accessibilityRole="button"
              accessibilityLabel="一键订阅"
              aria-busy={busy}
              disabled={isAllSubscribed || busy}
              onPress={subscribeToAll}
              style={[styles.all, pill]}
            >
              {busy ? (
                <ActivityIndicator size="small" color={colors.brand_color_5} />
              ) : (
                <ThemedText
                  tone={isAllSubscribed ? 'text_third' : 'brand_color_5'}
                  style={styles.allText}
                >
                  一键订阅
                </ThemedText>
              )}
            </Touchable>
          </View>
          <FlatList
            data={channels}
            keyExtractor={({ channel_id }) => channel_id}
            renderItem={({ item }) => (
              <CardChannelRow
                channel={item}
                onPress={() => router.push(channelRoute(item))}
                onToggle={toggle}
              />
            )}
            ListFooterComponent={
              channels.length > 0 ? (
                <ThemedText tone="text_third" style={styles.end}>
                  已展示所有内容
                </ThemedText>
              ) : null
            }
            contentContainerStyle={[styles.list, { paddingBottom: bottom + 16 }]}
          />
        </>
      )}
      {ConfirmDialogHolder}
    </ThemedView>
  );
}

/**
 * In the bar, `stats` takes the width that the fixed 80 of `all` and the gap leave. Its two `half`
 * parts grow equally, which keeps the divider in the middle. A radius of 17 is half the height of
 * 34, so the ends are fully round; change both together.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  bar: { flexDirection: 'row', gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
  stats: { flex: 1, flexDirection: 'row', alignItems: 'center', height: 34, borderRadius: 17 },
  half: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    textAlign: 'center',
  },
  text: { fontSize: 14, lineHeight: 20 },
  divider: { width: 1, height: 14, backgroundColor: 'hsla(0, 0%, 91%, 1)' },
  logo: { width: 20, height: 20, borderRadius: 10 },
  all: { width: 80, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 17 },
  allText: { ...FontWeights.medium, fontSize: 14, lineHeight: 20 },
  list: { paddingHorizontal: 16, paddingTop: 4 },
  end: { paddingVertical: 12, fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
