import { asText, storedValue } from '@/platform/storage/stored-value';
import { anonymousLoginBind } from '@/services/api/account';
import { getUserId } from '@/services/http/token-store';
import { refreshBoundState } from '@/services/query/query-client';

/** Holds the account that has yet to be given what the device did as a guest. */
const unboundMark = storedValue('tidewick_unbound_account', asText, null);
const FIRST_RETRY = 2000;
/** A login waits no longer than this for the first attempt. */
const LONGEST_WAIT = 3000;

let running: string | null = null;
let retry: ReturnType<typeof setTimeout> | undefined;

/**
 * Gives an account that has just logged in what the reader did before: a new reader's subscriptions
 * hang on it. Where that fails it is tried again, also after a restart. Ends with the first attempt:
 * what is asked for before it would lack them.
 */
export async function bindGuest(uid: string): Promise<void> {
  void unboundMark.set(uid);
  const limit = new Promise<void>((resolve) => setTimeout(resolve, LONGEST_WAIT));
  await Promise.race([bind(uid), limit]);
}

/** For when the server may be in reach again. */
export async function resumeGuestBinding(): Promise<void> {
  const uid = await unboundMark.get();
  if (uid) await bind(uid);
}

async function bind(uid: string, retryAfter = FIRST_RETRY): Promise<void> {
  if (running === uid || uid !== getUserId()) return;
  clearTimeout(retry);
  running = uid;
  try {
    await anonymousLoginBind(uid);
  } catch {
    retry = setTimeout(() => void bind(uid, retryAfter * 4), retryAfter);
    return;
  } finally {
    if (running === uid) running = null;
  }
  if (uid !== getUserId()) return;
  void unboundMark.remove();
  await refreshBoundState();
}
