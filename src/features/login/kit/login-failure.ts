import { ApiError } from '@/services/http/errors';

import type { Failure } from './login-analytics';

/** Returns the server's error code and message, or the fallback message for other errors. */
export function describeFailure(error: unknown, fallback: string): Failure {
  return error instanceof ApiError
    ? { errorCode: String(error.code), errorMessage: error.message }
    : { errorCode: 'unknown', errorMessage: fallback };
}
