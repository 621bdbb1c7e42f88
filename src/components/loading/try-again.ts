import { onlineManager } from '@tanstack/react-query';

import { blockSecondTap } from '@/ui/DoubleTapGuard';
import { toast } from '@/ui/toast';

/** Shows a toast if the device is offline: requests are paused then, without any feedback. */
export function toastIfOffline(): boolean {
  const isOffline = !onlineManager.isOnline();
  if (isOffline) toast.text('网络不可用，请检查网络连接');
  return isOffline;
}

/** Retries a failed load after the user's tap. */
export function tryAgain(load: () => unknown): void {
  toastIfOffline();
  // The loaded content may appear under the second tap of a double tap, so block that tap.
  blockSecondTap();
  load();
}
