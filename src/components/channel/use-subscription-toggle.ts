import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useToggleSubscription } from '@/services/query/subscriptions';
import { useAccountAction } from '@/shell/auth/use-account-action';
import { toastFailure } from '@/shell/toast-failure';
import { toast } from '@/ui/toast';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';

import { UNSUBSCRIBE_DIALOG } from './unsubscribe-dialogs';

interface ToggleOptions {
  /** Shows a confirmation dialog before unsubscribing. */
  needsConfirmation?: boolean;
  /** The kind of toast that confirms unsubscribing. */
  unsubscribedToast?: 'text' | 'success';
}

/**
 * `toggle` subscribes to or unsubscribes from a channel in search results, rankings and similar
 * places. The screen must render `ConfirmDialogHolder` once.
 */
export function useSubscriptionToggle({
  needsConfirmation = true,
  unsubscribedToast = 'text',
}: ToggleOptions = {}) {
  const { mutateAsync } = useToggleSubscription();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const runAccountAction = useAccountAction();

  /** Resolves when the button can be pressed again. `onDone` receives the new state. */
  const toggle = async (
    { channel_id: channelId, has_subscribed }: SubscriptionChannel,
    onDone?: (subscribed: boolean) => void,
  ): Promise<void> => {
    const hasSubscribed = has_subscribed === true;
    const change = async () => {
      try {
        await mutateAsync({ channelId, hasSubscribed });
      } catch (error) {
        return toastFailure(error);
      }
      onDone?.(!hasSubscribed);
      if (hasSubscribed) toast[unsubscribedToast]('已取消订阅');
      else toast.text('订阅成功');
    };
    if (!hasSubscribed || !needsConfirmation) return change();
    confirm({ ...UNSUBSCRIBE_DIALOG, onConfirm: () => runAccountAction(change) });
  };

  return { toggle, ConfirmDialogHolder };
}
