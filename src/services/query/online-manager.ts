import { onlineManager } from '@tanstack/react-query';

import { onNetworkChange } from '@/platform/network';

/**
 * Makes queries wait while the device is offline. TanStack Query can't detect that itself in React
 * Native.
 */
export function setupOnlineManager(): void {
  onlineManager.setEventListener(onNetworkChange);
}
