/*
 * Sends one API request and turns its outcome into either an envelope or a `FetchEnvelopeError`.
 * `fetchEnvelope` waits for the response headers under the time limit, then hands the response to
 * `readEnvelope`, which checks the status first, the content type second and the JSON last.
 * Failures found there are classified and logged on the spot and pass through the outer `catch`
 * untouched. Whatever else is thrown becomes a `timeout` or a `fetch_error`.
 */
import { TimeLimitError, withTimeLimit } from '@/platform/time-limit';

import { HttpError, UNREADABLE_RESPONSE, type ApiEnvelope } from './errors';
import { logError, logResponse } from './logs';

/**
 * Request timeout in milliseconds. `fetchEnvelope` applies it until the response headers arrive.
 */
export const REQUEST_TIME_LIMIT = 60_000;

/**
 * `http_error` is a status outside 200–299, and `parse_error` a successful status whose body is no
 * JSON envelope. `fetch_error` covers the rest, such as a connection that breaks while the body is
 * being read.
 */
export type FailureKind = 'timeout' | 'fetch_error' | 'http_error' | 'parse_error';

/**
 * A request that got no valid envelope. `error` is the error that the app's code gets to see;
 * `kind` and `message` are for logs and analytics.
 */
export class FetchEnvelopeError extends Error {
  constructor(
    readonly kind: FailureKind,
    readonly error: unknown,
    message = error instanceof Error ? error.message : String(error),
  ) {
    super(message);
  }
}

/** Sends a request and returns the envelope of the response. Throws only `FetchEnvelopeError`. */
export async function fetchEnvelope(
  url: string,
  init: RequestInit,
  { startedAt, timeoutMessage }: { startedAt: number; timeoutMessage: string },
): Promise<ApiEnvelope> {
  const log = (text: string) => void logError(url, text, Date.now() - startedAt);
  try {
    const response = await withTimeLimit(REQUEST_TIME_LIMIT, (signal) =>
      fetch(url, { ...init, signal }),
    );
    const envelope = await readEnvelope(response, log);
    void logResponse(url, response.status, envelope, Date.now() - startedAt);
    return envelope;
  } catch (error) {
    // `readEnvelope` has already logged this error. Without this line it would be logged again and
    // wrapped as a `fetch_error`.
    if (error instanceof FetchEnvelopeError) throw error;
    if (error instanceof TimeLimitError) {
      log('请求超时（60秒）');
      throw new FetchEnvelopeError('timeout', new Error(timeoutMessage));
    }
    const failure = new FetchEnvelopeError('fetch_error', error);
    log(failure.message);
    throw failure;
  }
}

async function readEnvelope(response: Response, log: (text: string) => void): Promise<ApiEnvelope> {
  const { status } = response;
  if (!response.ok) {
    log(`HTTP 错误 ${status}: ${response.statusText}`);
    const message = await readErrorMessage(response);
    log(message);
    throw new FetchEnvelopeError('http_error', new HttpError(status, message));
  }
  const text = await response.text();
  if (!isJson(response)) {
    const type = response.headers.get('content-type') ?? '';
    const message = `服务器返回非 JSON 格式数据: ${type}. 内容: ${text.slice(0, 200)}`;
    log(message);
    throw new FetchEnvelopeError('parse_error', new HttpError(status, message));
  }
  try {
    return parseEnvelope(text);
  } catch (error) {
    const { message } = error as Error;
    log(`JSON 解析失败，服务器可能返回了错误页面: ${message}`);
    // The app gets the general `UNREADABLE_RESPONSE` text, while the parser's own message is kept
    // for logs and analytics.
    throw new FetchEnvelopeError('parse_error', new Error(UNREADABLE_RESPONSE), message);
  }
}

function parseEnvelope(text: string): ApiEnvelope {
  const envelope: unknown = JSON.parse(text);
  // The text `null` is valid JSON and `typeof null` is `'object'`, hence the second check.
  if (typeof envelope !== 'object' || !envelope) throw new Error(`Not an envelope: ${text}`);
  return envelope as ApiEnvelope;
}

async function readErrorMessage(response: Response): Promise<string> {
  const fallback = `HTTP ${response.status}: ${response.statusText}`;
  try {
    const text = await response.text();
    if (!isJson(response)) return text.slice(0, 200);
    const { msg, message } = JSON.parse(text) as { msg?: string; message?: string };
    // `||` also skips empty strings: a 502 with the body `{}` gives `HTTP 502: ` and the status
    // text.
    return msg || message || fallback;
  } catch {
    return fallback;
  }
}

function isJson(response: Response): boolean {
  return (response.headers.get('content-type') ?? '').includes('application/json');
}
