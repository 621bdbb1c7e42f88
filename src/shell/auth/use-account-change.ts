import { deviceOwner } from '@/services/http/account-work';
import { useSteady } from '@/ui/use-steady';

import { useRequireLogin } from './use-require-login';

/**
 * For a change that the server would take from a guest too, in what was opened for an account and
 * may outlive its login. It asks for that login again, and is dropped if another person's follows.
 * Gives what the change gives, if that runs at once.
 */
export function useAccountChange() {
  // A dialog calls what it was given at its opening, when the login still held.
  const requireLogin = useSteady(useRequireLogin());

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
