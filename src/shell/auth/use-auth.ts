import { createContext, use } from 'react';

import type { UserInfo } from '@/services/api/types/account';

export type Action = () => void;

export interface AuthContextValue {
  /** Null for a guest, and for an account whose user info hasn't been loaded yet. */
  user: UserInfo | null;
  isLoggedIn: boolean;
  /** True until the stored login has been read. */
  isLoading: boolean;
  /** Call it after a login or an edit of the account. */
  setUser(user: UserInfo | null): void;
  /** Changes `user`. Does nothing if another account than `uid`, or none, is logged in. */
  patchUser(uid: string, change: (user: UserInfo) => UserInfo): void;
  logout(): Promise<void>;
  /** Rejects only if the server call fails. The login then stays. */
  deleteAccount(): Promise<void>;
  /**
   * Ends the login on this device only. Rejects if the tokens could not be deleted: the login would
   * be restored at the next start.
   */
  clearAuth(): Promise<void>;
  /** Fetches `user` again. Never rejects: if the request fails, the current `user` stays. */
  refreshUser(): Promise<void>;
  /** Stores the action that required the login. `executePendingAction` runs it after the login. */
  setPendingAction(action: Action | null): void;
  executePendingAction(): void;
  /** Stores an action for when the user closes the login screen without logging in. */
  setPendingLoginClose(action: Action | null): void;
  executePendingLoginClose(): void;
  /** Sets the function that opens the login screen when a login expires. */
  setNavigateToLogin(navigate: Action): void;
}

export const AuthContext = createContext<AuthContextValue | null>(null);

export function useAuth(): AuthContextValue {
  const auth = use(AuthContext);
  if (!auth) throw new Error('useAuth must be used within an AuthProvider');
  return auth;
}
