import { asText, storedValue } from '@/platform/storage/stored-value';
import { anonymousLoginBind } from '@/services/api/account';
import { getUserId } from '@/services/http/token-store';
import { refetchAfterGuestMerge } from '@/services/query/query-client';

/** The account that the server still has to merge the guest's data into. */
const unboundAccount = storedValue('tidewick_unbound_account', asText, null);
const FIRST_RETRY_DELAY = 2000;
/** A login waits at most this long for the first attempt to merge the data, in milliseconds. */
const LONGEST_WAIT = 3000;

let runningUid: string | null = null;
let retryTimer: ReturnType<typeof setTimeout> | undefined;

/**
 * Merges the guest's data into the account that has just logged in; a new user's subscriptions
 * depend on it. Resolves after the first attempt or `LONGEST_WAIT`: data that is requested earlier
 * would lack the guest's. A failed attempt is retried, also after a restart.
 */
export async function bindGuest(uid: string): Promise<void> {
  void unboundAccount.set(uid);
  const limit = new Promise<void>((resolve) => setTimeout(resolve, LONGEST_WAIT));
  await Promise.race([bind(uid), limit]);
}

/** Retries an unfinished merge. Call it when the server may be reachable again. */
export async function resumeGuestBinding(): Promise<void> {
  const uid = await unboundAccount.get();
  if (uid) await bind(uid);
}

async function bind(uid: string, retryAfter = FIRST_RETRY_DELAY): Promise<void> {
  if (runningUid === uid || uid !== getUserId()) return;
  clearTimeout(retryTimer);
  runningUid = uid;
  try {
    await anonymousLoginBind(uid);
  } catch {
    retryTimer = setTimeout(() => void bind(uid, retryAfter * 4), retryAfter);
    return;
  } finally {
    if (runningUid === uid) runningUid = null;
  }
  if (uid !== getUserId()) return;
  void unboundAccount.remove();
  await refetchAfterGuestMerge();
}
