import { deleteSecureItem, getSecureItem, setSecureItem } from '@/platform/storage/secure-store';
import { createTaskQueue } from '@/platform/task-queue';
import type { UserInfo } from '@/services/api/types/account';

const ACCESS_TOKEN_KEY = 'tidewick_access_token';
const AUTH_TOKEN_KEY = 'tidewick_auth_token';
const USER_ID_KEY = 'tidewick_user_id';
const B_ID_KEY = 'tidewick_b_id';
const USER_INFO_KEY = 'tidewick_user_info';
const ALL_KEYS = [ACCESS_TOKEN_KEY, AUTH_TOKEN_KEY, USER_ID_KEY, B_ID_KEY, USER_INFO_KEY];

export interface LoginTokens {
  accessToken: string;
  authToken: string;
  userId: string;
  bId: string;
}

/** The tokens that a request was sent with; both are empty for a guest. */
export type SentTokens = Pick<LoginTokens, 'accessToken' | 'authToken'>;

type TokenCache = { [key in keyof LoginTokens]: string | null } & { userInfo: UserInfo | null };

const EMPTY_CACHE: TokenCache = {
  accessToken: null,
  authToken: null,
  userId: null,
  bId: null,
  userInfo: null,
};

let cache = EMPTY_CACHE;

const listeners = new Set<() => void>();

function setCache(next: TokenCache): void {
  cache = next;
  for (const listener of listeners) listener();
}

/** Calls `listener` after every change of the cached login. Returns the unsubscribe function. */
export function onTokensChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Storage operations run one after another, so that a slow logout can't delete a newer login. */
const enqueue = createTaskQueue();

export function initTokenCache(): Promise<void> {
  return enqueue(async () => setCache(await readAll()));
}

async function readAll(): Promise<TokenCache> {
  const [accessToken, authToken, userId, bId, userInfo] = await Promise.all([
    getSecureItem(ACCESS_TOKEN_KEY),
    getSecureItem(AUTH_TOKEN_KEY),
    getSecureItem(USER_ID_KEY),
    getSecureItem(B_ID_KEY),
    getSecureItem(USER_INFO_KEY),
  ]);
  return { accessToken, authToken, userId, bId, userInfo: parseUserInfo(userInfo) };
}

/** Returns the login that another browser tab has stored, if it isn't this tab's. */
async function readLoginOfOtherTab(): Promise<TokenCache | null> {
  const stored = await readAll().catch(() => EMPTY_CACHE);
  const { accessToken, authToken } = stored;
  // If only one token differs, a write has failed half-way. That isn't another login.
  const isOther = accessToken !== cache.accessToken && authToken !== cache.authToken;
  return accessToken && authToken && isOther ? stored : null;
}

function parseUserInfo(text: string | null): UserInfo | null {
  if (!text) return null;
  try {
    return JSON.parse(text) as UserInfo;
  } catch {
    return null;
  }
}

export function saveTokens(tokens: LoginTokens): Promise<void> {
  return enqueue(() => writeTokens(tokens));
}

/** Saves refreshed tokens if their login is still the current one. Resolves to whether it was. */
export function saveRefreshedTokens(previous: SentTokens, tokens: LoginTokens): Promise<boolean> {
  return enqueue(async () => {
    if (!isCurrentLogin(previous)) return false;
    // Don't overwrite the login that another browser tab has stored.
    if (await readLoginOfOtherTab()) setCache({ ...cache, ...tokens });
    else await writeTokens(tokens);
    return true;
  });
}

async function writeTokens({ accessToken, authToken, userId, bId }: LoginTokens): Promise<void> {
  await Promise.all([
    setSecureItem(ACCESS_TOKEN_KEY, accessToken),
    setSecureItem(AUTH_TOKEN_KEY, authToken),
    setSecureItem(USER_ID_KEY, userId),
    setSecureItem(B_ID_KEY, bId),
  ]);
  setCache({ ...cache, accessToken, authToken, userId, bId });
}

export function clearTokens(): Promise<void> {
  return enqueue(deleteAll);
}

/**
 * Ends a login if it is still the current one. Resolves to true if this has logged out this tab.
 */
export function clearLogin(ended: SentTokens): Promise<boolean> {
  return enqueue(async () => {
    if (!isCurrentLogin(ended)) return false;
    const other = await readLoginOfOtherTab();
    if (!other) {
      await deleteAll();
      return true;
    }
    // Another tab has refreshed this login, so use its new tokens. Or it has logged in another
    // account: then log out in this tab only.
    const isRenewed = other.userId === cache.userId;
    setCache(isRenewed ? other : EMPTY_CACHE);
    return !isRenewed;
  });
}

async function deleteAll(): Promise<void> {
  try {
    await Promise.all(ALL_KEYS.map((key) => deleteSecureItem(key)));
  } finally {
    setCache(EMPTY_CACHE);
  }
}

export function isCurrentLogin({ accessToken, authToken }: SentTokens): boolean {
  return (cache.accessToken ?? '') === accessToken && (cache.authToken ?? '') === authToken;
}

export function getAccessToken(): string | null {
  return cache.accessToken;
}

export function getAuthToken(): string | null {
  return cache.authToken;
}

export function getUserId(): string | null {
  return cache.userId;
}

export function getBId(): string | null {
  return cache.bId;
}

/** Checks only that tokens exist; the server may still reject them. */
export function hasValidToken(): boolean {
  return Boolean(cache.accessToken && cache.authToken);
}

/** Updates the cached value even if it can't be stored. */
export async function saveUserInfo(userInfo: UserInfo): Promise<void> {
  setCache({ ...cache, userInfo });
  await enqueue(async () => {
    if (!(await readLoginOfOtherTab()))
      await setSecureItem(USER_INFO_KEY, JSON.stringify(userInfo));
  }).catch(() => {});
}

export function getCachedUserInfo(): UserInfo | null {
  return cache.userInfo;
}
