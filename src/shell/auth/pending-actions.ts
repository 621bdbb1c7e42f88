import type { Action } from './use-auth';

/** What waits for the end of a login. Actions run once the login modal has begun to close. */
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
