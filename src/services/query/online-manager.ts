import { onlineManager } from '@tanstack/react-query';

import { onNetworkChange } from '@/platform/network';

/** Makes queries wait while the device is offline. Until this is called, it counts as online. */
export function setupOnlineManager(): void {
  onlineManager.setEventListener(onNetworkChange);
}
