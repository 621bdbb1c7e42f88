import { type SubscriptionChannel, UserSubscribeStatus } from '@/services/api/types/channels';
import { useBatchUnsubscribe, useBatchUpdateSubscriptions } from '@/services/query/subscriptions';
import { toastFailure } from '@/shell/toast-failure';
import { toast } from '@/ui/toast';
import type { useConfirmDialog } from '@/ui/use-confirm-dialog';
import { useScreenTask } from '@/ui/use-screen-task';

import { attentionText, privateText } from './ChannelActionSheet';
import { isPrivate } from './subscription-list';

interface BatchOptions {
  /** The selected channels. */
  channels: SubscriptionChannel[];
  confirm: ReturnType<typeof useConfirmDialog>['confirm'];
  onSetGroup: (channelIds: string[]) => void;
  /**
   * Called after a successful change, with the message to show (none after unsubscribing). Not
   * called on failure, so that the selection stays.
   */
  onDone: (text?: string) => void;
}

export function useBatchActions({ channels, confirm, onSetGroup, onDone }: BatchOptions) {
  const { mutateAsync: unsubscribe } = useBatchUnsubscribe();
  const { mutateAsync: update } = useBatchUpdateSubscriptions();
  const { busy, run } = useScreenTask();
  const channelIds = channels.map(({ channel_id }) => channel_id);
  const allAttention = channels.length > 0 && channels.every((channel) => channel.is_attention);
  const allPrivate = channels.length > 0 && channels.every(isPrivate);

  const withSelection = (act: () => void) => () =>
    channels.length > 0 ? act() : toast.text('请选择需要操作的频道');

  const change = (send: () => Promise<unknown>, doneText?: string) =>
    run(async () => {
      try {
        await send();
      } catch (error) {
        toastFailure(error);
        return;
      }
      onDone(doneText);
    });

  const actions = [
    {
      label: '取消订阅',
      onPress: withSelection(() =>
        confirm({
          title: '取消订阅',
          message: `确定要取消订阅已选中的 ${channels.length} 个频道吗？`,
          confirmText: '确定',
          reverseStyle: true,
          onConfirm: () => change(() => unsubscribe({ channelIds })),
        }),
      ),
    },
    { label: '设置分组', onPress: withSelection(() => onSetGroup(channelIds)) },
    {
      label: allAttention ? '取消特别关注' : '特别关注',
      onPress: withSelection(() =>
        change(
          () => update({ channelIds, isAttention: !allAttention }),
          attentionText(!allAttention),
        ),
      ),
    },
    {
      label: allPrivate ? '取消私密订阅' : '私密订阅',
      onPress: withSelection(() => {
        const { Private, Public } = UserSubscribeStatus;
        const subscribeStatus = allPrivate ? Public : Private;
        change(() => update({ channelIds, subscribeStatus }), privateText(!allPrivate));
      }),
    },
  ];
  return { busy, actions };
}
