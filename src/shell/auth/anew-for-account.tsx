import type { ComponentType } from 'react';

import { useAccountCount } from './use-account-count';

/**
 * Remounts a screen when an account leaves the device, so that the next user doesn't see what the
 * last one typed.
 */
export function anewForAccount(Screen: ComponentType) {
  return function ScreenOfAccount() {
    return <Screen key={useAccountCount()} />;
  };
}
