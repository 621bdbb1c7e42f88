import { useSyncExternalStore } from 'react';

import { getUserId, hasValidToken, onTokensChange } from './token-store';

/** Whether somebody is logged in, for what stands below the login state of the shell. */
export function useHasLogin(): boolean {
  return useSyncExternalStore(onTokensChange, hasValidToken);
}

/** The account that calls are sent for; nothing for a guest. */
export function useSendingAccount(): string | null {
  return useSyncExternalStore(onTokensChange, getUserId);
}
