import { deleteSecureItem, getSecureItem, setSecureItem } from '@/platform/storage/secure-store';
import { createTurns } from '@/platform/turns';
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

/** The tokens a call was sent with; both empty for a guest. */
export type SentTokens = Pick<LoginTokens, 'accessToken' | 'authToken'>;

type TokenCache = { [key in keyof LoginTokens]: string | null } & { userInfo: UserInfo | null };

const EMPTY: TokenCache = {
  accessToken: null,
  authToken: null,
  userId: null,
  bId: null,
  userInfo: null,
};

let cache = EMPTY;

const listeners = new Set<() => void>();

function hold(next: TokenCache): void {
  cache = next;
  for (const listener of listeners) listener();
}

/** Tells of every change of what the store holds, until the returned function is called. */
export function onTokensChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Store operations run one after the other, so that a slow clear can't wipe a newer login. */
const inTurn = createTurns();

export function initTokenCache(): Promise<void> {
  return inTurn(async () => hold(await readAll()));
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

/** The login that another tab of the browser has stored since in place of this one's. */
async function readOtherLogin(): Promise<TokenCache | null> {
  const stored = await readAll().catch(() => EMPTY);
  const { accessToken, authToken } = stored;
  // A write that failed half-way leaves one of them as it was.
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
  return inTurn(() => writeTokens(tokens));
}

/** Saves the tokens only if the login they renew is still the stored one; tells whether it was. */
export function renewTokens(renewed: SentTokens, tokens: LoginTokens): Promise<boolean> {
  return inTurn(async () => {
    if (!isStoredLogin(renewed)) return false;
    if (await readOtherLogin()) hold({ ...cache, ...tokens });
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
  hold({ ...cache, accessToken, authToken, userId, bId });
}

export function clearTokens(): Promise<void> {
  return inTurn(deleteAll);
}

/** Ends this login, if it is still the one here; tells whether nobody is logged in here any more. */
export function clearLogin(ended: SentTokens): Promise<boolean> {
  return inTurn(async () => {
    if (!isStoredLogin(ended)) return false;
    const other = await readOtherLogin();
    if (!other) {
      await deleteAll();
      return true;
    }
    // Another tab has renewed the login, and it goes on; or it is another account's, not ours to end.
    const isRenewed = other.userId === cache.userId;
    hold(isRenewed ? other : EMPTY);
    return !isRenewed;
  });
}

async function deleteAll(): Promise<void> {
  try {
    await Promise.all(ALL_KEYS.map((key) => deleteSecureItem(key)));
  } finally {
    hold(EMPTY);
  }
}

export function isStoredLogin({ accessToken, authToken }: SentTokens): boolean {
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

/** Tests presence only; whether the server still accepts the tokens shows at the next call. */
export function hasValidToken(): boolean {
  return Boolean(cache.accessToken && cache.authToken);
}

/** In force for this process even when the store doesn't take it. */
export async function saveUserInfo(userInfo: UserInfo): Promise<void> {
  hold({ ...cache, userInfo });
  await inTurn(async () => {
    if (!(await readOtherLogin())) await setSecureItem(USER_INFO_KEY, JSON.stringify(userInfo));
  }).catch(() => {});
}

export function getCachedUserInfo(): UserInfo | null {
  return cache.userInfo;
}
