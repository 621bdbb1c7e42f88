import { useActivateChannel } from '@/services/query/channels';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { toast } from '@/ui/toast';

/** `activate` reactivates a dormant channel. */
export function useChannelActivation(channelId?: string, onActivated?: () => void) {
  const requireLogin = useRequireLogin();
  const { mutate, canStart, activating, activated } = useActivateChannel(channelId);

  const activate = () => {
    if (!channelId || !canStart()) return;
    const request = { channel_id: channelId };
    mutate(request, {
      onSuccess: (response) => {
        if (response?.activated_count) onActivated?.();
        else toast.text('暂时无法激活，请稍后重试');
      },
      onError: (error) => {
        console.warn('Activate channel failed:', error);
        toastFailure(error, '激活失败，请重试');
      },
    });
  };

  return { activating, activated, activate: () => requireLogin(activate) };
}
