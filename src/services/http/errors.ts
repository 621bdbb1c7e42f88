/** The JSON body of the API's responses; code 0 means success. */
export interface ApiEnvelope<T = unknown> {
  code: number;
  msg: string;
  data: T;
}

/** The server responded with a code other than 0. */
export class ApiError extends Error {
  override name = 'ApiError';

  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message);
  }
}

/** The server responded with an HTTP error status, or with a content type other than JSON. */
export class HttpError extends Error {
  override name = 'HttpError';

  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message);
  }
}

/** Whether only a gateway (502 and above) or a rate limit has refused a request: it may soon work. */
export const isBusy = (error: unknown) =>
  error instanceof HttpError && (error.status > 500 || error.status === 429);

/**
 * Whether the server has refused a request for its content. False if there was no response, for
 * example in a tunnel.
 */
export const isRefusal = (error: unknown) =>
  error instanceof ApiError || (error instanceof HttpError && !isBusy(error));

/**
 * The user who started a request has logged out, or another user has logged in before it finished.
 * Don't show this error: the current user didn't start the request.
 */
export class AccountChangedError extends Error {
  override name = 'AccountChangedError';
}

/** The message to show the user for a failed request; undefined for technical errors. */
export function getUserMessage(error: unknown): string | undefined {
  if (!(error instanceof Error) || error instanceof HttpError) return undefined;
  // The platform's own error messages are in English, messages for the user in Chinese.
  const isForUsers = error instanceof ApiError || /\p{Script=Han}/u.test(error.message);
  return (isForUsers && error.message) || undefined;
}

/** API error codes of a login that has ended. Refreshing the token doesn't help. */
export const LOGIN_REQUIRED_CODES: readonly number[] = [992, 995, 996, 997, 998, 999];

/** API error codes of an expired access token, which can be refreshed. */
export const TOKEN_EXPIRED_CODES: readonly number[] = [10010, 988];

/** The message of a request that failed because the login has ended. */
export const LOGIN_EXPIRED = '登录已过期，请重新登录';

/** The message of a request without a response. */
export const REQUEST_TIMED_OUT = '请求超时，请检查网络连接或稍后重试';

/** The message of a request whose response isn't valid JSON. */
export const UNREADABLE_RESPONSE = '服务器响应格式错误，请检查网络连接或稍后重试';

export const AUTH_FAILURE_CODES: readonly number[] = [
  ...LOGIN_REQUIRED_CODES,
  ...TOKEN_EXPIRED_CODES,
];

/**
 * Whether a request failed because of the login: it is missing, has ended or couldn't be refreshed,
 * or the user has changed. Don't retry such a request.
 */
export const isAuthFailure = (error: unknown) =>
  error instanceof AccountChangedError ||
  (error instanceof ApiError && AUTH_FAILURE_CODES.includes(error.code));
