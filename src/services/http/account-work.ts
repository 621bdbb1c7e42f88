import { createTaskQueue } from '@/platform/task-queue';

import { AccountChangedError } from './errors';
import { getUserId, onTokensChange } from './token-store';

interface Work {
  account: string | null;
  cancel: () => void;
}

let deviceOwnerId: string | null = null;
const runningWork = new Set<Work>();

/** The account whose data is on this device, even after its login has expired. */
export const getDeviceOwner = (): string | null => deviceOwnerId;

/** The id of the user's account, even after its login has expired; null for a guest. */
export const getCurrentAccount = (): string | null => getUserId() || deviceOwnerId;

export function setDeviceOwner(uid: string | null): void {
  deviceOwnerId = uid;
  cancelWorkOfOthers();
}

/**
 * Runs `work` for the current account or guest. If the user logs out or another user logs in, the
 * promise rejects at once with an `AccountChangedError`. `work` itself isn't interrupted: it must
 * check the signal before each further step.
 */
export function runForAccount<T>(work: (signal: AbortSignal) => Promise<T>): Promise<T> {
  return new Promise<T>((resolve, reject) => {
    const controller = new AbortController();
    const entry: Work = {
      account: getCurrentAccount(),
      cancel: () => {
        controller.abort();
        reject(new AccountChangedError());
      },
    };
    runningWork.add(entry);
    work(controller.signal)
      .then(resolve, reject)
      .finally(() => runningWork.delete(entry));
  });
}

/**
 * Creates a queue whose requests run one after another. If the user logs out or another user logs
 * in, requests that are still waiting are not sent.
 */
export function createAccountQueue() {
  const enqueue = createTaskQueue();
  return <T>(work: () => Promise<T>): Promise<T> =>
    runForAccount((signal) =>
      enqueue(async () => {
        if (signal.aborted) throw new AccountChangedError();
        return work();
      }),
    );
}

function cancelWorkOfOthers(): void {
  const current = getCurrentAccount();
  for (const work of [...runningWork]) {
    // A guest who logs in is still the same user.
    work.account ??= current;
    if (work.account === current) continue;
    runningWork.delete(work);
    work.cancel();
  }
}

// An expired login cancels nothing: the same user may log in again.
onTokensChange(() => {
  if (getUserId()) cancelWorkOfOthers();
});
