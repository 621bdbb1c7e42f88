import { onlineManager } from '@tanstack/react-query';

import { toast } from '@/ui/toast';

/** Answers a tap that asks again for something that didn't come. */
export function tryAgain(load: () => unknown): void {
  // Without a network the new try waits, and nothing on the screen would answer the tap.
  if (!onlineManager.isOnline()) toast.text('网络不可用，请检查网络连接');
  load();
}
