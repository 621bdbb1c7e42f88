import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LoadState } from '@/components/LoadState';
import { useAuth } from '@/shell/auth/use-auth';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { UserSubscribe } from '@/services/api/types/subscriptions';
import { useSubscriptionList, useToggleSubscription } from '@/services/query/subscriptions';
import { Button } from '@/ui/Button';
import { useConfirmDialog } from '@/ui/confirm-dialog';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import { ChannelRow } from './ChannelRow';

/** The list also holds entries that stand for all subscriptions, the topics and the favourites. */
const isOwnRow = ({ subscription_channel: channel, subscription_group: group }: UserSubscribe) =>
  channel ? !['all', 'topic'].includes(channel.channel_id) : group?.group_id !== 'attention';

export function MySubscriptionsScreen() {
  const insets = useSafeAreaInsets();
  const { isLoggedIn } = useAuth();
  const list = useSubscriptionList(isLoggedIn);
  const { mutateAsync: toggle } = useToggleSubscription();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();

  const unsubscribe = ({ channel_id: channelId, name }: SubscriptionChannel) =>
    confirm({
      title: '取消订阅',
      message: `不再订阅「${name}」？`,
      confirmText: '取消订阅',
      cancelText: '再想想',
      onConfirm: () => {
        toggle({ channelId, hasSubscribed: true }).catch(toastFailure);
      },
    });

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title="我的订阅" />
      {isLoggedIn && !list.data ? (
        <LoadState query={list} />
      ) : (
        <FlatList
          data={list.data?.filter(isOwnRow)}
          keyExtractor={({ subscription_channel, subscription_group }) =>
            subscription_channel?.channel_id ?? `group:${subscription_group?.group_id}`
          }
          renderItem={({ item }) => <SubscriptionCard row={item} onUnsubscribe={unsubscribe} />}
          contentContainerStyle={[styles.list, { paddingBottom: insets.bottom + 16 }]}
          refreshControl={
            <RefreshControl refreshing={list.isRefetching} onRefresh={() => void list.refetch()} />
          }
          ListEmptyComponent={isLoggedIn ? <Empty /> : <LoginHint />}
        />
      )}
      {ConfirmDialogHolder}
    </ThemedView>
  );
}

interface SubscriptionCardProps {
  row: UserSubscribe;
  onUnsubscribe: (channel: SubscriptionChannel) => void;
}

/** A channel, or a group with its channels under its name. */
function SubscriptionCard({ row, onUnsubscribe }: SubscriptionCardProps) {
  const colors = useColors();
  const { subscription_channel: channel, subscription_group: group } = row;
  const channels = channel ? [channel] : (group?.channels ?? []);
  return (
    <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
      {group && (
        <View style={styles.group}>
          <ThemedText style={styles.groupName} numberOfLines={1}>
            {group.name}
          </ThemedText>
          <ThemedText tone="text_third" style={styles.count}>
            {`${channels.length} 个频道`}
          </ThemedText>
        </View>
      )}
      {channels.map((each) => (
        <ChannelRow
          key={each.channel_id}
          channel={each}
          onUnsubscribe={() => onUnsubscribe(each)}
        />
      ))}
    </View>
  );
}

function Empty() {
  return (
    <ThemedText tone="text_third" style={styles.empty}>
      暂无订阅频道
    </ThemedText>
  );
}

function LoginHint() {
  const requireLogin = useRequireLogin();
  return (
    <View style={styles.login}>
      <ThemedText tone="text_third">登录后查看你订阅的频道</ThemedText>
      <Button label="去登录" color="brand_color_6" onPress={() => requireLogin(() => {})} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { flexGrow: 1, padding: 16, paddingTop: 8, gap: 12 },
  card: { borderRadius: 12, paddingVertical: 4 },
  group: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingHorizontal: 12,
    paddingTop: 8,
    paddingBottom: 4,
  },
  groupName: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '600' },
  count: { fontSize: 12, lineHeight: 20 },
  empty: { marginTop: 100, textAlign: 'center' },
  login: { alignItems: 'center', gap: 16, marginTop: 100 },
});
