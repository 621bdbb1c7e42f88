import { useSyncExternalStore } from 'react';

import { getUserId, hasValidToken, onTokensChange } from './token-store';

/** Whether the user is logged in. `src/services` can't import the login state of the shell. */
export function useHasLogin(): boolean {
  return useSyncExternalStore(onTokensChange, hasValidToken);
}

/** The account that requests are sent for; null for a guest. */
export function useCurrentUserId(): string | null {
  return useSyncExternalStore(onTokensChange, getUserId);
}
