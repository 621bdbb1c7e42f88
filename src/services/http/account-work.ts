import { createTurns } from '@/platform/turns';

import { AccountLeftError } from './errors';
import { getUserId, onTokensChange } from './token-store';

interface Work {
  account: string | null;
  cancel: () => void;
}

let owner: string | null = null;
const running = new Set<Work>();

/** The account whose data is on this device, also after its login has expired. */
export const deviceOwner = (): string | null => owner;

/** Null for a guest. */
export const currentAccount = (): string | null => getUserId() || owner;

export function setDeviceOwner(uid: string | null): void {
  owner = uid;
  cancelWorkOfOthers();
}

/**
 * Runs work for the current account. If the reader logs out, or another person logs in, the promise
 * rejects at once with an `AccountLeftError`, and the signal tells the work to start nothing more.
 */
export function whileAccountStays<T>(work: (signal: AbortSignal) => Promise<T>): Promise<T> {
  return new Promise<T>((resolve, reject) => {
    const controller = new AbortController();
    const entry: Work = {
      account: currentAccount(),
      cancel: () => {
        controller.abort();
        reject(new AccountLeftError());
      },
    };
    running.add(entry);
    work(controller.signal)
      .then(resolve, reject)
      .finally(() => running.delete(entry));
  });
}

/** `createTurns` for calls of one account: what still waits when that account leaves is never sent. */
export function createAccountTurns() {
  const inTurn = createTurns();
  return <T>(work: () => Promise<T>): Promise<T> =>
    whileAccountStays((signal) =>
      inTurn(async () => {
        if (signal.aborted) throw new AccountLeftError();
        return work();
      }),
    );
}

function cancelWorkOfOthers(): void {
  const current = currentAccount();
  for (const work of [...running]) {
    // A guest who logs in is still the same reader.
    work.account ??= current;
    if (work.account === current) continue;
    running.delete(work);
    work.cancel();
  }
}

// An expired login isn't the end of its account: the same reader may log in again.
onTokensChange(() => {
  if (getUserId()) cancelWorkOfOthers();
});
