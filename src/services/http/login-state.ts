import { useSyncExternalStore } from 'react';

import { hasValidToken, onTokensChange } from './token-store';

/** Whether somebody is logged in, for what stands below the login state of the shell. */
export function useHasLogin(): boolean {
  return useSyncExternalStore(onTokensChange, hasValidToken);
}
