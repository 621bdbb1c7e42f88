import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { channelRoute } from '@/components/channel/channel-route';
import { UNSUBSCRIBE_DIALOG_IN_SETTINGS } from '@/components/channel/unsubscribe-dialogs';
import { EntryType } from '@/services/api/types/enums';
import { uniqueBy } from '@/services/query/paging';
import { useAccountAction } from '@/shell/auth/use-account-action';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { FallbackImage } from '@/ui/FallbackImage';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { ImageStack } from '@/ui/ImageStack';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';

import type { ArticleDataInfo } from './article-data';
import { MultiChannelArticleDrawer } from './MultiChannelArticleDrawer';
import { SubscribeButton, SubscribedButton } from './SubscribeButtons';
import type { TrackAction } from './use-article-events';
import { useChangeSubscription } from './use-change-subscription';

const STACKED_CHANNELS = 10;

export interface InfoSubscribeProps {
  dataInfo: ArticleDataInfo;
  onTrackAction?: TrackAction;
}

/**
 * The article's channel with a subscribe button. For a multi-source article, a button that opens
 * the list of its channels.
 */
export function InfoSubscribe(props: InfoSubscribeProps) {
  const { bind_entry_type, channels } = props.dataInfo;
  if (bind_entry_type === EntryType.Multi && channels.length > 0)
    return <SourceChannels {...props} />;
  return channels[0]?.name ? <ChannelRow {...props} /> : null;
}

function SourceChannels({ dataInfo }: InfoSubscribeProps) {
  const [isOpen, setOpen] = useState(false);
  const { channels, related_resource = [] } = dataInfo;
  const avatars = uniqueBy(channels, ({ channel_id }) => channel_id)
    .slice(0, STACKED_CHANNELS)
    .flatMap(({ surface_url }) => surface_url || []);
  return (
    <>
      <Touchable
        accessibilityRole="button"
        hitSlop={4}
        onPress={() => setOpen(true)}
        style={styles.sourceChannels}
      >
        <ImageStack images={avatars} showLimit={3} isFull />
        <ThemedText tone="text_white" style={styles.sourceChannelsText}>
          {`等聚合自 ${related_resource.length} 篇文章`}
        </ThemedText>
      </Touchable>
      <MultiChannelArticleDrawer
        isOpen={isOpen}
        onClose={() => setOpen(false)}
        dataInfo={dataInfo}
      />
    </>
  );
}

function ChannelRow({ dataInfo, onTrackAction }: InfoSubscribeProps) {
  const router = useRouter();
  const requireLogin = useRequireLogin();
  const runAccountAction = useAccountAction();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const { changeSubscription, busyIds } = useChangeSubscription();
  const [channel] = dataInfo.channels;
  const {
    channel_id: id = '',
    name = '',
    surface_url = '',
    has_subscribed = false,
  } = channel ?? {};
  const busy = busyIds.has(id);

  const openChannel = () => {
    onTrackAction?.('channel_detail_clicked');
    router.push(channelRoute({ channel_id: id, name, surface_url }));
  };
  const toggle = () => {
    if (busy) return;
    requireLogin(() => {
      if (!id) return;
      if (has_subscribed) {
        confirm({
          ...UNSUBSCRIBE_DIALOG_IN_SETTINGS,
          onConfirm: () => runAccountAction(() => changeSubscription(id, true)),
        });
      } else {
        onTrackAction?.('channel_subscribed');
        void changeSubscription(id, false);
      }
    });
  };

  const Button = has_subscribed ? SubscribedButton : SubscribeButton;
  return (
    <View style={styles.row}>
      <Touchable accessibilityRole="link" hitSlop={8} onPress={openChannel} style={styles.channel}>
        {Boolean(surface_url) && (
          <FallbackImage
            uri={surface_url}
            cachePolicy={CACHE_POLICIES.avatar}
            style={styles.avatar}
          />
        )}
        <ThemedText numberOfLines={1} style={styles.name}>
          {name}
        </ThemedText>
      </Touchable>
      <Button busy={busy} onClick={toggle} />
      {ConfirmDialogHolder}
    </View>
  );
}

const styles = StyleSheet.create({
  sourceChannels: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    height: 32,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.25)',
    borderRadius: 16,
  },
  sourceChannelsText: { fontSize: 13, lineHeight: 18 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  channel: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 8 },
  avatar: { width: 24, height: 24, borderRadius: 12 },
  name: { flexShrink: 1, color: 'rgba(255, 255, 255, 0.85)', fontSize: 14, lineHeight: 20 },
});
