import type { ComponentType } from 'react';

import { useAccountKey } from './use-account-key';

/**
 * Returns the screen in a component that remounts it when an account leaves the device, so that the
 * next user doesn't see what the last one typed.
 */
export function remountOnAccountChange(Screen: ComponentType) {
  return function ScreenOfAccount() {
    return <Screen key={useAccountKey()} />;
  };
}
