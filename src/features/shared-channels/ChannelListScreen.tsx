import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { GroupRow } from '@/components/channel/GroupRow';
import { toItems } from '@/components/channel/subscription-items';
import { useSubscribeAll } from '@/components/channel/use-subscribe-all';
import { useSubscriptionToggle } from '@/components/channel/use-subscription-toggle';
import { LoadState } from '@/components/loading/LoadState';
import { useRouteParams } from '@/platform/navigation/route-params';
import { FlashList } from '@/platform/scrolling/flash-list';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useWatchedSubscriptionList } from '@/services/query/subscriptions';
import { FontWeights } from '@/ui/colors';
import { COLUMN } from '@/ui/column';
import { FallbackImage } from '@/ui/FallbackImage';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { Touchable } from '@/ui/Touchable';

import { ChannelRow } from './ChannelRow';
import { readSharedList } from './shared-list';

/** The channels that another user subscribes to, opened by a link which that user has shared. */
export function ChannelListScreen() {
  const { share_user_id, share_id } = useRouteParams<'share_user_id' | 'share_id'>();
  const colors = useColors();
  const router = useRouter();
  const sharedQuery = useWatchedSubscriptionList({ watched_user_id: share_user_id, share_id });
  const user = sharedQuery.data?.user;
  const { toggle, ConfirmDialogHolder } = useSubscriptionToggle();
  const [expanded, setExpanded] = useState<Record<string, boolean>>({});
  const list = readSharedList(sharedQuery.data?.subscriptions ?? []);

  const open = ({ channel_id }: SubscriptionChannel) =>
    router.push({ pathname: '/channel-detail', params: { channel_id } });

  return (
    <ThemedView style={COLUMN}>
      <ScreenHeader
        titleElement={
          user && (
            <View style={styles.user}>
              <FallbackImage
                uri={user.avatar}
                cachePolicy={CACHE_POLICIES.avatar}
                style={styles.avatar}
              />
              <ThemedText numberOfLines={1} style={styles.nickname}>
                {user.nickname}
              </ThemedText>
              <ThemedText tone="text_second" style={styles.subject}>
                订阅的频道
              </ThemedText>
            </View>
          )
        }
      />
      {!sharedQuery.data ? (
        <LoadState query={sharedQuery} />
      ) : (
        <>
          <ListBar {...list} />
          <FlashList
            data={toItems(list.entries, ({ group_id }) => expanded[group_id] ?? false)}
            keyExtractor={({ id }) => id}
            getItemType={({ kind }) => kind}
            renderItem={({ item }) => {
              const surfaceStyle = { backgroundColor: colors.bg_container };
              if (item.kind === 'group') {
                const { group, isExpanded } = item;
                const isOpen = isExpanded && !!group.channels?.length;
                return (
                  <View style={[styles.top, !isOpen && styles.bottom, surfaceStyle]}>
                    <GroupRow
                      group={group}
                      isExpanded={isExpanded}
                      onToggle={() => setExpanded({ ...expanded, [group.group_id]: !isExpanded })}
                    />
                  </View>
                );
              }
              const { channel, kind, isLast } = item;
              return (
                <View
                  style={[
                    kind === 'channel'
                      ? styles.top
                      : [styles.member, { borderColor: colors.border_primary }],
                    isLast && styles.bottom,
                    surfaceStyle,
                  ]}
                >
                  <ChannelRow channel={channel} onPress={open} onToggle={toggle} />
                </View>
              );
            }}
            ListEmptyComponent={
              <ThemedText tone="text_third" style={styles.empty}>
                Ta 还没有订阅任何频道
              </ThemedText>
            }
            showsVerticalScrollIndicator={false}
            contentContainerStyle={styles.content}
          />
        </>
      )}
      {ConfirmDialogHolder}
    </ThemedView>
  );
}

type ListBarProps = Omit<ReturnType<typeof readSharedList>, 'entries'>;

function ListBar({ channelCount, groupCount, unsubscribedChannels }: ListBarProps) {
  const colors = useColors();
  const accent = useAccent();
  const { busy, subscribeAll } = useSubscribeAll();
  const canSubscribe = unsubscribedChannels.length > 0;
  return (
    <View style={styles.bar}>
      <ThemedText tone="text_third" style={styles.figures}>
        {`共 ${channelCount} 个频道，${groupCount} 个分组`}
      </ThemedText>
      <Touchable
        accessibilityRole="button"
        accessibilityLabel="一键订阅"
        aria-busy={busy}
        disabled={!canSubscribe || busy}
        hitSlop={12}
        onPress={() => subscribeAll(unsubscribedChannels)}
      >
        {busy ? (
          <ActivityIndicator size="small" color={colors.brand_color_6} />
        ) : (
          <ThemedText tone={canSubscribe ? accent : 'text_third'} style={styles.all}>
            一键订阅
          </ThemedText>
        )}
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  user: { flexDirection: 'row', alignItems: 'center', gap: 8, flexShrink: 1 },
  avatar: { width: 32, height: 32, borderRadius: 16 },
  nickname: { ...FontWeights.semibold, flexShrink: 1 },
  // Browsers shrink texts by default.
  subject: { ...FontWeights.semibold, flexShrink: 0 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 44,
    paddingHorizontal: 16,
  },
  figures: { fontSize: 13, lineHeight: 20 },
  all: { fontSize: 14, lineHeight: 20 },
  content: { paddingHorizontal: 16, paddingBottom: 96 },
  top: { borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  bottom: { marginBottom: 12, borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
  member: { borderTopWidth: StyleSheet.hairlineWidth },
  empty: { marginTop: 100, fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
