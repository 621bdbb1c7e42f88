import { useEffect, useRef } from 'react';

import { useActivateChannel } from '@/services/query/channels';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { toast } from '@/ui/toast';

/** `activate` reactivates a dormant channel. */
export function useChannelActivation(channelId?: string, onActivated?: () => void) {
  const requireLogin = useRequireLogin();
  const { mutateAsync, canStart, activating, activated } = useActivateChannel(channelId);
  const currentId = useRef(channelId);
  useEffect(() => {
    currentId.current = channelId;
  }, [channelId]);

  const activate = async () => {
    if (!channelId || !canStart()) return;
    // After unmount, too: the user may have returned to the page and wait for the result there.
    const isCurrent = () => currentId.current === channelId;
    try {
      const response = await mutateAsync({ channel_id: channelId });
      if (!isCurrent()) return;
      if (response?.activated_count) onActivated?.();
      else toast.text('暂时无法激活，请稍后重试');
    } catch (error) {
      console.warn('Activate channel failed:', error);
      if (isCurrent()) toastFailure(error, '激活失败，请重试');
    }
  };

  return { activating, activated, activate: () => requireLogin(() => void activate()) };
}
