import { onlineManager } from '@tanstack/react-query';

import { onNetworkChange } from '@/platform/network';

/** From now on queries wait while the device is offline. Until it is called it counts as online. */
export function setupOnlineManager(): void {
  onlineManager.setEventListener(onNetworkChange);
}
