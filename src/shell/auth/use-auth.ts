import { createContext, use } from 'react';

import type { UserInfo } from '@/services/api/types/account';

export type Action = () => void;

export interface AuthContextValue {
  /** Null for a guest, and until the first record of the account is known. */
  user: UserInfo | null;
  isLoggedIn: boolean;
  /** True until the stored login has been read. */
  isLoading: boolean;
  /** After a login, or an edit of the account. */
  setUser(user: UserInfo | null): void;
  /** Changes that account's record; does nothing once the login is another one, or none. */
  patchUser(uid: string, change: (user: UserInfo) => UserInfo): void;
  logout(): Promise<void>;
  /** Fails only when the server has not deleted it. */
  deleteAccount(): Promise<void>;
  /** Ends the login on this device only. Fails when the device still has it at the next start. */
  clearAuth(): Promise<void>;
  /** Never fails; the record stays as it is when no other comes. */
  refreshUser(): Promise<void>;
  /** What the reader wanted to do when the login was asked for; runs once they are in. */
  setPendingAction(action: Action | null): void;
  executePendingAction(): void;
  /** Runs when the login modal is closed without a login. */
  setPendingLoginClose(action: Action | null): void;
  executePendingLoginClose(): void;
  /** Called when a login ends by itself. */
  setNavigateToLogin(navigate: Action): void;
}

export const AuthContext = createContext<AuthContextValue | null>(null);

export function useAuth(): AuthContextValue {
  const auth = use(AuthContext);
  if (!auth) throw new Error('useAuth must be used within an AuthProvider');
  return auth;
}
