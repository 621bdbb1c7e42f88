import { createStore } from 'zustand';

import { onNetworkChange } from '@/platform/network';
import { destroyAccount, getUserInfo, logout as logoutOnServer } from '@/services/api/account';
import type { UserInfo } from '@/services/api/types/account';
import { currentAccount } from '@/services/http/account-work';
import { setOnTokenExpiredListener } from '@/services/http/token-expired';
import {
  clearTokens,
  getCachedUserInfo,
  hasValidToken,
  initTokenCache,
  saveUserInfo,
} from '@/services/http/token-store';
import { refreshGuestState } from '@/services/query/query-client';

import { analytics } from '../analytics/analytics';
import { dropUserUnitFlags, refreshFeatureFlags } from '../flags/feature-flags';
import { resumeGuestBinding } from './guest-binding';
import { enterAccount, leaveAccount, readLastAccount } from './last-account';
import type { Action } from './use-auth';

interface AuthState {
  user: UserInfo | null;
  /** Holds from the moment tokens are found, before any account record is known. */
  hasTokens: boolean;
  isLoading: boolean;
}

/** Who is logged in, and all that follows from a change of that. */
export function createAuthSession() {
  const store = createStore<AuthState>(() => ({ user: null, hasTokens: false, isLoading: true }));
  let navigateToLogin: Action | null = null;
  let announcedUid: string | null = null;
  let userFetched = false;
  /** Grows with every change of the user from this side; an answer asked for before is dropped. */
  let version = 0;
  let refreshing: { version: number; ended: Promise<void> } | null = null;

  async function restore(): Promise<void> {
    try {
      await Promise.all([initTokenCache(), readLastAccount()]);
    } catch (error) {
      console.warn('[Auth] The stored login cannot be read:', error);
    }
    if (hasValidToken()) {
      const user = getCachedUserInfo();
      if (user) enterAccount(user.uid);
      store.setState({ user, hasTokens: true });
      void refreshUser().then(resumeGuestBinding);
    }
    store.setState({ isLoading: false });
  }

  /** One at a time: who asks while one runs waits for that one. */
  function refreshUser(): Promise<void> {
    if (refreshing?.version !== version) refreshing = { version, ended: fetchUser() };
    return refreshing.ended;
  }

  async function fetchUser(): Promise<void> {
    const asked = version;
    try {
      const user = await getUserInfo();
      if (asked !== version) return;
      userFetched = true;
      enterAccount(user.uid);
      store.setState({ user });
      void saveUserInfo(user);
    } catch {
      // The record we have stays; the next reconnection tries again.
    } finally {
      if (refreshing?.version === asked) refreshing = null;
    }
  }

  function forgetUser(): void {
    version += 1;
    userFetched = false;
    store.setState({ user: null, hasTokens: false });
  }

  function setUser(user: UserInfo | null): void {
    version += 1;
    if (!user) {
      store.setState({ user });
      return;
    }
    userFetched = true;
    enterAccount(user.uid);
    if (!store.getState().hasTokens) refreshGuestState();
    store.setState({ user, hasTokens: true });
    void saveUserInfo(user);
  }

  function patchUser(uid: string, change: (user: UserInfo) => UserInfo): void {
    const { user } = store.getState();
    if (user?.uid === uid) setUser(change(user));
  }

  async function clearAuth(): Promise<void> {
    version += 1;
    try {
      await clearTokens();
    } finally {
      // Until the next start the login is over even when the device still has it.
      forgetUser();
      void analytics.reset();
      dropUserUnitFlags();
      leaveAccount();
      // Sent for the guest: whatever was sent before ends with the account.
      void refreshFeatureFlags({ force: true });
    }
  }

  /** Ends the login here once the server has; one that another account began meanwhile stays. */
  async function endLoginAfter(serverCall: Promise<unknown>): Promise<void> {
    const account = currentAccount();
    await serverCall;
    // The new one may not be known as a user yet, only by its tokens.
    const now = currentAccount();
    if (now && now !== account) return;
    await clearAuth().catch((error: unknown) => {
      console.warn('[Auth] The stored login cannot be removed:', error);
    });
  }

  const logout = () => endLoginAfter(logoutOnServer().catch(() => {}));
  const deleteAccount = () => endLoginAfter(destroyAccount());

  return {
    store,

    /** Restores the stored login and follows what happens to it until the returned call. */
    start(): () => void {
      setOnTokenExpiredListener(() => {
        forgetUser();
        navigateToLogin?.();
      });
      const stopWatchingNetwork = onNetworkChange((connected) => {
        if (!connected || store.getState().isLoading || !hasValidToken()) return;
        if (!userFetched) void refreshUser();
        void resumeGuestBinding();
      });
      void restore();
      return () => {
        stopWatchingNetwork();
        setOnTokenExpiredListener(null);
      };
    },

    /** Tells analytics and the flags whom they now deal with. */
    announce(user: UserInfo | null): void {
      const uid = user?.uid;
      if (!uid) {
        announcedUid = null;
        analytics.setPersonProperties({ uid: '' });
        return;
      }
      analytics.identify(uid, { uid });
      analytics.setPersonProperties({ uid });
      if (uid === announcedUid) return;
      announcedUid = uid;
      void refreshFeatureFlags({ force: true });
    },

    operations: {
      setUser,
      patchUser,
      logout,
      deleteAccount,
      clearAuth,
      refreshUser,
      setNavigateToLogin(navigate: Action) {
        navigateToLogin = navigate;
      },
    },
  };
}
