import { createStore } from 'zustand';

import { onNetworkChange } from '@/platform/network';
import { destroyAccount, getUserInfo, logout as logoutOnServer } from '@/services/api/account';
import type { UserInfo } from '@/services/api/types/account';
import { getCurrentAccount } from '@/services/http/account-work';
import { setOnTokenExpiredListener } from '@/services/http/token-expired';
import {
  clearTokens,
  getCachedUserInfo,
  getUserId,
  hasValidToken,
  initTokenCache,
  saveUserInfo,
} from '@/services/http/token-store';
import { refetchAfterLogin } from '@/services/query/query-client';
import { analytics } from '@/shell/analytics/analytics';
import { dropUserUnitFlags, refreshFeatureFlags } from '@/shell/flags/feature-flags';

import { resumeGuestBinding } from './guest-binding';
import { enterAccount, leaveAccount, readLastAccount } from './last-account';
import type { Action } from './use-auth';

interface AuthState {
  user: UserInfo | null;
  /** True as soon as stored tokens are found, even if `user` isn't known yet. */
  hasTokens: boolean;
  isLoading: boolean;
}

/** The login state, and everything that has to happen when it changes. */
export function createAuthSession() {
  const store = createStore<AuthState>(() => ({ user: null, hasTokens: false, isLoading: true }));
  let navigateToLogin: Action | null = null;
  let lastHandledUid: string | null = null;
  let userFetched = false;
  /** While the user logs out, an expired login must not open the login screen. */
  let isLoggingOut = false;
  /**
   * Incremented on every local change of the user. Responses requested before the change are
   * ignored.
   */
  let version = 0;
  let runningRefresh: { version: number; ended: Promise<void> } | null = null;

  async function restore(): Promise<void> {
    try {
      await Promise.all([initTokenCache(), readLastAccount()]);
    } catch (error) {
      console.warn('[Auth] The stored login cannot be read:', error);
    }
    if (hasValidToken()) {
      const user = getCachedUserInfo();
      // If the app was killed right after the login, only the tokens are stored.
      const uid = user?.uid ?? getUserId();
      if (uid) enterAccount(uid);
      store.setState({ user, hasTokens: true });
      void refreshUser().then(resumeGuestBinding);
    }
    store.setState({ isLoading: false });
  }

  /** Callers share a running request, unless the user has changed since it was sent. */
  function refreshUser(): Promise<void> {
    if (runningRefresh?.version !== version) runningRefresh = { version, ended: fetchUser() };
    return runningRefresh.ended;
  }

  async function fetchUser(): Promise<void> {
    const requestVersion = version;
    try {
      const user = await getUserInfo();
      if (requestVersion !== version) return;
      userFetched = true;
      enterAccount(user.uid);
      store.setState({ user });
      void saveUserInfo(user);
    } catch {
      // Keep the current user. If none has been fetched yet, the next reconnection tries again.
    } finally {
      if (runningRefresh?.version === requestVersion) runningRefresh = null;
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
    if (!store.getState().hasTokens) refetchAfterLogin();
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
      // The login is over for this run of the app, even if the tokens could not be deleted.
      forgetUser();
      void analytics.reset();
      dropUserUnitFlags();
      leaveAccount();
      // Fetches the guest's flags. Before `leaveAccount` this would count as a request of the
      // account and be cancelled.
      void refreshFeatureFlags({ force: true });
    }
  }

  /**
   * Ends the login on this device after the server call has succeeded. If another account has
   * logged in during the call, its login stays.
   */
  async function endLoginAfter(serverCall: Promise<unknown>): Promise<void> {
    const account = getCurrentAccount();
    await serverCall;
    // `getCurrentAccount` also knows a new login that has tokens but no user info yet.
    const now = getCurrentAccount();
    if (now && now !== account) return;
    await clearAuth().catch((error: unknown) => {
      console.warn('[Auth] The stored login cannot be removed:', error);
    });
  }

  const logout = () => {
    isLoggingOut = true;
    return endLoginAfter(logoutOnServer().catch(() => {})).finally(() => (isLoggingOut = false));
  };
  const deleteAccount = () => endLoginAfter(destroyAccount());

  return {
    store,

    /**
     * Restores the stored login, then handles expired logins and reconnections until the returned
     * function is called.
     */
    start(): () => void {
      setOnTokenExpiredListener(() => {
        forgetUser();
        if (!isLoggingOut) navigateToLogin?.();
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

    /**
     * Sets or clears the user in analytics. Refetches the feature flags after a login, but not when
     * only the user's info has changed.
     */
    handleUserChange(user: UserInfo | null): void {
      const uid = user?.uid;
      if (!uid) {
        lastHandledUid = null;
        analytics.setPersonProperties({ uid: '' });
        return;
      }
      analytics.identify(uid, { uid });
      analytics.setPersonProperties({ uid });
      if (uid === lastHandledUid) return;
      lastHandledUid = uid;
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
