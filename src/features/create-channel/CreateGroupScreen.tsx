import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useCreateChannelStore } from '@/components/channel/channel-draft';
import { LoadState } from '@/components/loading/LoadState';
import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { UserSubscribeStatus } from '@/services/api/types/channels';
import { useOfficialChannels } from '@/services/query/channels';
import { useBatchSubscribe, useUpsertSubscriptionGroup } from '@/services/query/subscriptions';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { remountOnAccountChange } from '@/shell/auth/remount-on-account-change';
import { useAccountAction } from '@/shell/auth/use-account-action';
import { useFailureAlert } from '@/shell/use-screen-alert';
import { Button } from '@/ui/Button';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

import { ChannelCard } from './ChannelCard';
import { useBackToForm } from './use-back-to-form';

/** Creates a group with the official channels of the selected sources, instead of a new channel. */
export const CreateGroupScreen = remountOnAccountChange(CreateGroup);

function CreateGroup() {
  useTrackPageName('channel_management');
  const colors = useColors();
  const backToForm = useBackToForm();
  const runWhenFocused = useRunWhenFocused();
  const alertFailure = useFailureAlert();
  const navigation = useNavigation();
  const { bottom } = useSafeAreaInsets();
  // A copy, because the draft is cleared before this screen has closed.
  const [{ channelName, selectedSources }] = useState(useCreateChannelStore.getState);
  const officialChannels = useOfficialChannels(
    selectedSources.map((source) => source.info_source_id),
  );
  const { mutateAsync: subscribe } = useBatchSubscribe();
  const { mutateAsync: createGroup } = useUpsertSubscriptionGroup();
  const { busy, run } = useScreenTask();
  const runAccountAction = useAccountAction();
  const channels = officialChannels.data ?? [];

  const alertLoadFailure = useEffectEvent(() =>
    alertFailure(officialChannels.error, '加载频道列表失败，请重试'),
  );
  useEffect(() => {
    if (officialChannels.isError) alertLoadFailure();
  }, [officialChannels.isError]);

  const complete = () =>
    run(async () => {
      const draft = useCreateChannelStore.getState();
      try {
        // Skip existing subscriptions: subscribing again would make private ones public.
        const unsubscribed = channels.filter((channel) => !channel.has_subscribed);
        if (unsubscribed.length > 0) {
          await subscribe({
            channelIds: unsubscribed.map(({ channel_id }) => channel_id),
            subscribeStatus: UserSubscribeStatus.Public,
          });
        }
        await createGroup({
          groupId: '',
          name: channelName.trim() || '未命名分组',
          channelIds: channels.map(({ channel_id }) => channel_id),
        });
        toast.success('分组创建成功');
        // Keep the draft if the user has gone back and changed it during the requests.
        if (useCreateChannelStore.getState() === draft) draft.clearAll();
        // Closes all screens of the channel creation at once.
        runWhenFocused(() => navigation.getParent()?.goBack());
      } catch (error) {
        console.warn('Create group failed:', error);
        alertFailure(error, '分组创建失败，请重试');
      }
    });

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader
        onBack={backToForm}
        title={channelName || '未命名分组'}
        backDisabled={busy}
        titleElement={
          <ThemedText
            tone="text_white"
            style={[styles.badge, { backgroundColor: colors.brand_color_5 }]}
          >
            分组
          </ThemedText>
        }
      />
      {!officialChannels.data ? (
        <LoadState query={officialChannels} />
      ) : (
        <FlatList
          data={channels}
          keyExtractor={({ channel_id }) => channel_id}
          renderItem={({ item }) => (
            <ChannelCard channel={item} side={48} noDescription="暂无描述">
              <ThemedText
                tone="text_third"
                style={[styles.subscribed, { borderColor: colors.color_gray_5 }]}
              >
                已订阅
              </ThemedText>
            </ChannelCard>
          )}
          ListEmptyComponent={
            <ThemedText tone="text_third" style={styles.none}>
              这些信源还没有官方频道
            </ThemedText>
          }
          contentContainerStyle={[styles.list, { paddingBottom: bottom + 96 }]}
        />
      )}
      {officialChannels.data && (
        <View style={[styles.footer, { bottom: bottom + 24 }]}>
          <Button
            label="完成创建"
            size="large"
            busy={busy}
            disabled={channels.length === 0}
            onPress={() => runAccountAction(complete)}
            style={[styles.complete, busy && styles.busy]}
          />
        </View>
      )}
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  badge: {
    paddingHorizontal: 6,
    borderRadius: 6,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 18,
  },
  list: { gap: 8, paddingHorizontal: 16, paddingTop: 8 },
  subscribed: {
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 14,
    fontSize: 12,
    lineHeight: 26,
  },
  none: { paddingVertical: 64, fontSize: 14, textAlign: 'center' },
  footer: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  complete: { minWidth: 160 },
  busy: { opacity: 0.6 },
});
