import type { Action } from './use-auth';

/**
 * Stores the actions that wait until the login screen closes. They run in a timeout, so that the
 * screen has unmounted before.
 */
export function createPendingActions() {
  let pendingAction: Action | null = null;
  let pendingLoginClose: Action | null = null;

  return {
    setPendingAction(action: Action | null) {
      pendingAction = action;
    },

    executePendingAction() {
      if (!pendingAction) return;
      setTimeout(() => {
        try {
          pendingAction?.();
        } finally {
          pendingAction = null;
        }
      }, 0);
    },

    setPendingLoginClose(action: Action | null) {
      pendingLoginClose = action;
    },

    executePendingLoginClose() {
      const action = pendingLoginClose;
      pendingLoginClose = null;
      if (action) setTimeout(action, 0);
    },
  };
}
