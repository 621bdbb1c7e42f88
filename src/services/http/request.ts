import { getPostHogClient } from './analytics-client';
import {
  ApiError,
  HttpError,
  LOGIN_EXPIRED,
  LOGIN_REQUIRED_CODES,
  TOKEN_EXPIRED_CODES,
} from './errors';
import { exchange, type ExchangeFailure } from './exchange';
import { logRequest } from './logs';
import { dropNulls } from './records';
import type { HeaderMap } from './request-headers';
import { endLogin, sendWithRenewal } from './token-refresh';

type TransportOptions = Omit<RequestInit, 'body' | 'headers' | 'signal'>;

export interface UploadOptions extends TransportOptions {
  /** Leaves the login headers out, and a login code in the answer is an error like any other. */
  skipAuth?: boolean;
  headers?: HeaderMap;
}

export interface RequestOptions extends UploadOptions {
  /** Sent as JSON; null, 0, false and the empty text send no body. */
  body?: unknown;
}

/** Sends one JSON call and resolves to the envelope's `data`. Every call of the app comes here. */
export function request<T = unknown>(url: string, options: RequestOptions = {}): Promise<T> {
  return sendWithRenewal((headers) => send<T>(url, options, headers), options);
}

async function send<T>(url: string, options: RequestOptions, headers: HeaderMap): Promise<T> {
  const { body, skipAuth = false, headers: _extra, ...transport } = options;
  const method = transport.method ?? 'GET';
  const startedAt = Date.now();
  const report = (properties: Record<string, unknown>) =>
    reportNetworkError({
      url: stripQuery(url),
      method,
      ...properties,
      duration: Date.now() - startedAt,
    });

  void logRequest(method, url, headers, body);
  const { code, msg, data } = await exchange(
    url,
    { ...transport, headers, body: body ? JSON.stringify(body) : undefined },
    { startedAt, timeoutMessage: '请求超时，请检查网络连接或稍后重试' },
  ).catch(({ kind, error, message }: ExchangeFailure) => {
    const status = kind === 'http_error' && error instanceof HttpError && { status: error.status };
    report({ error_type: kind, ...status, message });
    throw error;
  });

  if (!skipAuth && LOGIN_REQUIRED_CODES.includes(code)) {
    report({ error_type: 'login_required', code, message: msg || LOGIN_EXPIRED });
    await endLogin(headers);
    throw new ApiError(code, LOGIN_EXPIRED);
  }
  if (!skipAuth && TOKEN_EXPIRED_CODES.includes(code)) {
    report({ error_type: 'token_expired', code, message: msg || 'token 已过期，请重新登录' });
  }
  if (code !== 0) throw new ApiError(code, msg);
  return dropNulls(data as T);
}

/** Sends one multipart form. It reports nothing, and where a login is missing it asks for none. */
export function uploadFile<T = unknown>(
  url: string,
  form: FormData,
  { skipAuth, headers: extraHeaders, ...transport }: UploadOptions = {},
): Promise<T> {
  return sendWithRenewal(
    async (headers) => {
      // The HTTP client sets the multipart type itself, with its boundary.
      delete headers['Content-Type'];
      const startedAt = Date.now();
      void logRequest('POST', url, headers, '[FormData]');
      const { code, msg, data } = await exchange(
        url,
        { method: 'POST', ...transport, headers, body: form },
        { startedAt, timeoutMessage: '文件上传超时，请检查网络连接或稍后重试' },
      ).catch(({ error }: ExchangeFailure) => {
        throw error;
      });
      if (code !== 0) throw new ApiError(code, msg);
      return data as T;
    },
    { skipAuth, headers: extraHeaders },
  );
}

/** A client for one host, which is looked up at every call. */
export function createClient(host: () => string) {
  return {
    get: <T = unknown>(path: string, options?: RequestOptions) =>
      request<T>(host() + path, { method: 'GET', ...options }),
    post: <T = unknown>(path: string, body?: unknown, options?: RequestOptions) =>
      request<T>(host() + path, { method: 'POST', body, ...options }),
    put: <T = unknown>(path: string, body?: unknown, options?: RequestOptions) =>
      request<T>(host() + path, { method: 'PUT', body, ...options }),
    delete: <T = unknown>(path: string, options?: RequestOptions) =>
      request<T>(host() + path, { method: 'DELETE', ...options }),
  };
}

function reportNetworkError(properties: Record<string, unknown>): void {
  try {
    getPostHogClient().capture('network_error', properties);
  } catch {
    // Before the agreements are accepted there is no client, and nothing is reported.
  }
}

function stripQuery(url: string): string {
  return url.split('?', 1)[0] ?? url;
}
