import { TimeLimitError, withTimeLimit } from '@/platform/time-limit';

import { runForAccount } from './account-work';
import { getHost } from './environment';
import {
  AccountChangedError,
  ApiError,
  type ApiEnvelope,
  HttpError,
  LOGIN_EXPIRED,
  REQUEST_TIMED_OUT,
  TOKEN_EXPIRED_CODES,
  UNREADABLE_RESPONSE,
} from './errors';
import { REQUEST_TIME_LIMIT } from './fetch-envelope';
import { buildHeaders, type HeaderMap } from './request-headers';
import { emitTokenExpired } from './token-expired';
import {
  clearLogin,
  getBId,
  getUserId,
  hasValidToken,
  isCurrentLogin,
  saveRefreshedTokens,
  type SentTokens,
} from './token-store';

interface RefreshedTokens {
  access_token: string;
  auth_token: string;
  uid?: string;
  b_id?: string;
}

/** With other HTTP errors, a server or proxy has failed, and the login may still be valid. */
const REFUSING_STATUSES = [400, 401, 403];

let pendingRefresh: { login: SentTokens; renewed: Promise<boolean> } | null = null;

interface HeaderOptions {
  headers?: HeaderMap;
  /** Sends no login headers, so an expired login isn't refreshed. */
  skipAuth?: boolean;
}

/**
 * Builds the headers and sends a request. If the access token has expired, refreshes the login and
 * sends the request again. Rejects with an `AccountChangedError` if the user logs out or another
 * user logs in.
 */
export function sendWithTokenRefresh<T>(
  send: (headers: HeaderMap) => Promise<T>,
  { headers: extra, skipAuth = false }: HeaderOptions = {},
): Promise<T> {
  return runForAccount(async (signal) => {
    const sendWithHeaders = (headers: HeaderMap) => {
      // The headers may already contain the next user's login.
      if (signal.aborted) throw new AccountChangedError();
      return send(headers);
    };
    const headers = await buildHeaders(extra, skipAuth);
    try {
      return await sendWithHeaders(headers);
    } catch (error) {
      const isExpired = error instanceof ApiError && TOKEN_EXPIRED_CODES.includes(error.code);
      if (skipAuth || !isExpired) throw error;
      if (!(await handleTokenExpired(headers))) throw new ApiError(error.code, LOGIN_EXPIRED);
    }
    return sendWithHeaders(await buildHeaders(extra));
  });
}

/**
 * Handles an expired access token and resolves to whether to send the request again. All requests
 * of the same login share one refresh.
 */
async function handleTokenExpired(sentHeaders: HeaderMap): Promise<boolean> {
  const login = getSentTokens(sentHeaders);
  if (pendingRefresh && isSameLogin(pendingRefresh.login, login)) return pendingRefresh.renewed;
  if (!isCurrentLogin(login)) {
    // During the request, the tokens were refreshed, or the user logged out or changed.
    return hasValidToken() && (getUserId() ?? '') === (sentHeaders['U-Id'] ?? '');
  }
  const refresh = { login, renewed: refreshLogin(login) };
  pendingRefresh = refresh;
  try {
    return await refresh.renewed;
  } finally {
    if (pendingRefresh === refresh) pendingRefresh = null;
  }
}

/** Ends the login that a request was sent with, unless a newer one has replaced it. */
export async function endLogin(sentHeaders: HeaderMap): Promise<void> {
  await endLoginIfCurrent(getSentTokens(sentHeaders));
}

/**
 * Resolves to whether there are new tokens. Rejects without ending the login if the server didn't
 * answer, for example in a tunnel.
 */
async function refreshLogin(login: SentTokens): Promise<boolean> {
  const userId = getUserId();
  const tokens = await doRefreshToken(login);
  try {
    if (tokens) {
      return await saveRefreshedTokens(login, {
        accessToken: tokens.access_token,
        authToken: tokens.auth_token,
        userId: tokens.uid || getUserId() || '',
        bId: tokens.b_id || getBId() || '',
      });
    }
  } catch {
    // The server doesn't accept the old tokens any more, so the login has ended here, too.
  }
  await endLoginIfCurrent(login);
  // The server also refuses if another browser tab refreshed first. `endLoginIfCurrent` has then
  // loaded that tab's tokens.
  return hasValidToken() && getUserId() === userId;
}

/** Resolves to null if the server refuses, and rejects if the response says nothing about that. */
async function doRefreshToken(login: SentTokens): Promise<RefreshedTokens | null> {
  const headers = await buildHeaders();
  // The server accepts a refresh token only once, so don't use up the one of a newer login.
  if (!isSameLogin(getSentTokens(headers), login)) return null;
  const envelope = await withTimeLimit(REQUEST_TIME_LIMIT, async (signal) => {
    const response = await fetch(`${getHost('passport')}/api/user/refresh_token`, {
      method: 'POST',
      headers,
      body: JSON.stringify({ refresh_token: headers['Auth-Token'] ?? null }),
      signal,
    });
    const { ok, status, statusText } = response;
    if (REFUSING_STATUSES.includes(status)) return null;
    if (!ok) throw new HttpError(status, `HTTP ${status}: ${statusText}`);
    return (await response.json().catch(() => {
      throw new Error(UNREADABLE_RESPONSE);
    })) as ApiEnvelope<RefreshedTokens>;
  }).catch((error: unknown) => {
    throw error instanceof TimeLimitError ? new Error(REQUEST_TIMED_OUT) : error;
  });
  const tokens = envelope?.code === 0 ? envelope.data : null;
  return tokens?.access_token && tokens.auth_token ? tokens : null;
}

async function endLoginIfCurrent(login: SentTokens): Promise<void> {
  // The user must be asked to log in even if the stored tokens can't be deleted.
  const ended = await clearLogin(login).catch(() => true);
  if (ended) emitTokenExpired();
}

function getSentTokens(headers: HeaderMap): SentTokens {
  return { accessToken: headers['Access-Token'] ?? '', authToken: headers['Auth-Token'] ?? '' };
}

function isSameLogin(one: SentTokens, other: SentTokens): boolean {
  return one.accessToken === other.accessToken && one.authToken === other.authToken;
}
