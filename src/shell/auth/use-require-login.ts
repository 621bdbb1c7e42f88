import { useRouter } from 'expo-router';

import { openLoginModal } from './login-modal';
import { type Action, useAuth } from './use-auth';

interface RequireLoginOptions {
  /** Runs when the user closes the login screen without logging in. */
  onClose?: Action;
}

/**
 * Returns a function that runs an action that needs an account: immediately if the user is logged
 * in, otherwise after the login. While the login screen is already open, the action is dropped.
 */
export function useRequireLogin() {
  const router = useRouter();
  const { isLoggedIn, setPendingAction, setPendingLoginClose } = useAuth();

  return (action: Action, { onClose }: RequireLoginOptions = {}): void => {
    if (isLoggedIn) {
      action();
    } else if (openLoginModal(router)) {
      setPendingAction(action);
      setPendingLoginClose(onClose ?? null);
    }
  };
}
