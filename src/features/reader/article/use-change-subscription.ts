import { useRef, useState } from 'react';

import { useToggleSubscription } from '@/services/query/subscriptions';
import { toastFailure } from '@/shell/toast-failure';
import { toast } from '@/ui/toast';

/**
 * `changeSubscription` subscribes to or unsubscribes from a channel, and shows the result in a
 * toast. It does nothing while an earlier request for the channel is pending.
 */
export function useChangeSubscription() {
  const { mutateAsync } = useToggleSubscription();
  const running = useRef(new Set<string>());
  const [busyIds, setBusyIds] = useState<ReadonlySet<string>>(new Set());

  /** `hasSubscribed` is the state before the change. */
  const changeSubscription = async (channelId: string, hasSubscribed: boolean): Promise<void> => {
    if (!channelId || running.current.has(channelId)) return;
    running.current.add(channelId);
    setBusyIds(new Set(running.current));
    try {
      await mutateAsync({ channelId, hasSubscribed });
      toast.text(hasSubscribed ? '已取消订阅' : '订阅成功');
    } catch (error) {
      toastFailure(error, '操作失败，请稍后再试');
    } finally {
      running.current.delete(channelId);
      setBusyIds(new Set(running.current));
    }
  };

  return { changeSubscription, busyIds };
}
