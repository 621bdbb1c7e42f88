import { getDeviceOwner } from '@/services/http/account-work';
import { useStableCallback } from '@/ui/use-stable-callback';

import { useRequireLogin } from './use-require-login';

/**
 * Returns a function that runs a change of the account's data. If the account's login has expired
 * while a screen or dialog was open, the server would save the change for a guest. The function
 * then asks the user to log in first, and drops the change if another account logs in. It returns
 * the result of `change` if that runs immediately.
 */
export function useAccountAction() {
  // A dialog keeps the callback of the render that opened it, when the user was still logged in.
  // `useStableCallback` always checks the current login.
  const requireLogin = useStableCallback(useRequireLogin());

  return <Result>(change: () => Result): Result | undefined => {
    const owner = getDeviceOwner();
    if (!owner) return change();
    let result: Result | undefined;
    requireLogin(() => {
      if (getDeviceOwner() === owner) result = change();
    });
    return result;
  };
}
