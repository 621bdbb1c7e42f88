import { deviceOwner } from '@/services/http/account-work';
import { useStableCallback } from '@/ui/use-stable-callback';

import { useRequireLogin } from './use-require-login';

/**
 * For changes in a screen or dialog that was opened for an account and may still be open after its
 * login has expired. The server would then save the change for a guest. So this hook asks the user
 * to log in first, and drops the change if another account logs in. Returns the result of `change`
 * if it runs immediately.
 */
export function useAccountAction() {
  // A dialog keeps the callback of the render that opened it, when the user was still logged in.
  // `useStableCallback` always checks the current login.
  const requireLogin = useStableCallback(useRequireLogin());

  return <Result>(change: () => Result): Result | undefined => {
    const owner = deviceOwner();
    if (!owner) return change();
    let result: Result | undefined;
    requireLogin(() => {
      if (deviceOwner() === owner) result = change();
    });
    return result;
  };
}
