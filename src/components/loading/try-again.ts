import { onlineManager } from '@tanstack/react-query';

import { shieldPage } from '@/ui/TapShield';
import { toast } from '@/ui/toast';

/** Says so when there is no network, where a request would wait for it in silence. */
export function tellIfOffline(): boolean {
  const isOffline = !onlineManager.isOnline();
  if (isOffline) toast.text('网络不可用，请检查网络连接');
  return isOffline;
}

/** Answers a tap that asks again for something that didn't come. */
export function tryAgain(load: () => unknown): void {
  tellIfOffline();
  // What comes may stand there before the second half of a double tap.
  shieldPage();
  load();
}
