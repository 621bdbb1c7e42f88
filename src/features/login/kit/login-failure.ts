import { ApiError } from '@/services/http/errors';

import type { Failure } from './login-analytics';

/** What the server says of a failure, or the fallback where it says nothing. */
export function describeFailure(error: unknown, fallback: string): Failure {
  return error instanceof ApiError
    ? { errorCode: String(error.code), errorMessage: error.message }
    : { errorCode: 'unknown', errorMessage: fallback };
}
