import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useBatchSubscribe } from '@/services/query/subscriptions';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

/**
 * `subscribeAll` subscribes to several channels at once. It shows a success message only if the
 * user is then subscribed to all of them.
 */
export function useSubscribeAll() {
  const requireLogin = useRequireLogin();
  const { mutateAsync } = useBatchSubscribe();
  const { busy, run } = useScreenTask();

  const subscribeAll = (channels: SubscriptionChannel[]) =>
    requireLogin(() => {
      if (channels.length === 0) return;
      run(async () => {
        try {
          const channelIds = channels.map(({ channel_id }) => channel_id);
          const { succeededIds } = await mutateAsync({ channelIds });
          const isDone = channels.every(
            ({ channel_id, has_subscribed }) => has_subscribed || succeededIds.includes(channel_id),
          );
          toast.text(isDone ? '全部订阅成功' : '操作失败，请重试');
        } catch (error) {
          toastFailure(error);
        }
      });
    });

  return { busy, subscribeAll };
}
