import { useEffect, useRef, useState } from 'react';

import { activateChannel } from '@/services/api/channels';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { toast } from '@/ui/toast';

/** `activate` reactivates a dormant channel. The state is reset when `channelId` changes. */
export function useChannelActivation(channelId?: string, onActivated?: () => void) {
  const requireLogin = useRequireLogin();
  const [state, setState] = useState({ channelId, activating: false, activated: false });
  /** Replaced when `channelId` changes, so that responses for an earlier channel are ignored. */
  const activation = useRef<{ channelId?: string; running: boolean }>({
    channelId,
    running: false,
  });
  if (state.channelId !== channelId) setState({ channelId, activating: false, activated: false });

  useEffect(() => {
    activation.current = { channelId, running: false };
    // After unmount, a late response must not show a toast or call `onActivated`.
    return () => {
      activation.current = { channelId: undefined, running: false };
    };
  }, [channelId]);

  const activate = async () => {
    const started = activation.current;
    if (!started.channelId || started.running) return;
    started.running = true;
    setState((before) => ({ ...before, activating: true }));
    let activated = false;
    try {
      const response = await activateChannel({ channel_id: started.channelId });
      activated = (response?.activated_count ?? 0) > 0;
      if (activation.current === started && !activated) toast.text('暂时无法激活，请稍后重试');
    } catch (error) {
      console.warn('Activate channel failed:', error);
      if (activation.current === started) toastFailure(error, '激活失败，请重试');
    }
    if (activation.current !== started) return;
    started.running = false;
    setState((before) => ({
      ...before,
      activating: false,
      activated: before.activated || activated,
    }));
    if (activated) onActivated?.();
  };

  const { activating, activated } = state;
  return { activating, activated, activate: () => requireLogin(() => void activate()) };
}
