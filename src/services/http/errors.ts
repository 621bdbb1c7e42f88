/** The body of every JSON answer; code 0 is success. */
export interface ApiEnvelope<T = unknown> {
  code: number;
  msg: string;
  data: T;
}

/** The server answered, with a code other than 0. */
export class ApiError extends Error {
  override name = 'ApiError';

  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message);
  }
}

/** The answer was no envelope: a failed status, or a body that isn't JSON. */
export class HttpError extends Error {
  override name = 'HttpError';

  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message);
  }
}

/** The account that started this work has left the device. Nobody is told: it isn't the next reader's. */
export class AccountLeftError extends Error {
  override name = 'AccountLeftError';
}

/** What a failed call says to readers; nothing where only a developer would understand it. */
export function messageForReader(error: unknown): string | undefined {
  if (!(error instanceof Error) || error instanceof HttpError) return undefined;
  // The platform speaks of its failures in English.
  const isForReaders = error instanceof ApiError || /\p{Script=Han}/u.test(error.message);
  return (isForReaders && error.message) || undefined;
}

/** The login has ended. */
export const LOGIN_REQUIRED_CODES: readonly number[] = [992, 995, 996, 997, 998, 999];

/** The access token has expired and can be refreshed. */
export const TOKEN_EXPIRED_CODES: readonly number[] = [10010, 988];

/** What a call fails with that has ended the login. */
export const LOGIN_EXPIRED = '登录已过期，请重新登录';

export const AUTH_FAILURE_CODES: readonly number[] = [
  ...LOGIN_REQUIRED_CODES,
  ...TOKEN_EXPIRED_CODES,
];

/** The login that the call was sent with is over: asking again with it would be no use. */
export const isAuthFailure = (error: unknown) =>
  error instanceof AccountLeftError ||
  (error instanceof ApiError && AUTH_FAILURE_CODES.includes(error.code));
