import { useRouter } from 'expo-router';

import { openLoginModal } from './login-modal';
import { type Action, useAuth } from './use-auth';

interface RequireLoginOptions {
  /** Runs when the reader closes the login without logging in. */
  onClose?: Action;
}

/** Runs an action that needs an account: at once for a reader who is in, else after their login. */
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
