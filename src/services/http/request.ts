import { getPostHogClient } from './analytics-client';
import {
  ApiError,
  HttpError,
  LOGIN_EXPIRED,
  LOGIN_REQUIRED_CODES,
  REQUEST_TIMED_OUT,
  TOKEN_EXPIRED_CODES,
} from './errors';
import { fetchEnvelope, type FetchEnvelopeError } from './fetch-envelope';
import { logRequest } from './logs';
import { dropNulls } from './records';
import type { HeaderMap } from './request-headers';
import { endLogin, sendWithTokenRefresh } from './token-refresh';

type TransportOptions = Omit<RequestInit, 'body' | 'headers' | 'signal'>;

export interface UploadOptions extends TransportOptions {
  /** Sends no login headers, and treats a login error code in the response like any other error. */
  skipAuth?: boolean;
  headers?: HeaderMap;
}

export interface RequestOptions extends UploadOptions {
  /** Sent as JSON. Null, 0, false and the empty string send no body. */
  body?: unknown;
}

/** Sends a JSON request and resolves to the `data` of the response envelope. */
export function request<T = unknown>(url: string, options: RequestOptions = {}): Promise<T> {
  return sendWithTokenRefresh((headers) => send<T>(url, options, headers), options);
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
  const { code, msg, data } = await fetchEnvelope(
    url,
    { ...transport, headers, body: body ? JSON.stringify(body) : undefined },
    { startedAt, timeoutMessage: REQUEST_TIMED_OUT },
  ).catch(({ kind, error, message }: FetchEnvelopeError) => {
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

/**
 * Sends a multipart form. Unlike `request`, it sends no analytics event when it fails, and a
 * login-required code doesn't end the login.
 */
export function uploadFile<T = unknown>(
  url: string,
  form: FormData,
  { skipAuth, headers: extraHeaders, ...transport }: UploadOptions = {},
): Promise<T> {
  return sendWithTokenRefresh(
    async (headers) => {
      // `fetch` sets the multipart content type itself, including the boundary.
      delete headers['Content-Type'];
      const startedAt = Date.now();
      void logRequest('POST', url, headers, '[FormData]');
      const { code, msg, data } = await fetchEnvelope(
        url,
        { method: 'POST', ...transport, headers, body: form },
        { startedAt, timeoutMessage: '文件上传超时，请检查网络连接或稍后重试' },
      ).catch(({ error }: FetchEnvelopeError) => {
        throw error;
      });
      if (code !== 0) throw new ApiError(code, msg);
      return data as T;
    },
    { skipAuth, headers: extraHeaders },
  );
}

/** `getHost` is called for each request, because the environment can change. */
export function createClient(getHost: () => string) {
  return {
    get: <T = unknown>(path: string, options?: RequestOptions) =>
      request<T>(getHost() + path, { method: 'GET', ...options }),
    post: <T = unknown>(path: string, body?: unknown, options?: RequestOptions) =>
      request<T>(getHost() + path, { method: 'POST', body, ...options }),
    put: <T = unknown>(path: string, body?: unknown, options?: RequestOptions) =>
      request<T>(getHost() + path, { method: 'PUT', body, ...options }),
    delete: <T = unknown>(path: string, options?: RequestOptions) =>
      request<T>(getHost() + path, { method: 'DELETE', ...options }),
  };
}

function reportNetworkError(properties: Record<string, unknown>): void {
  try {
    getPostHogClient().capture('network_error', properties);
  } catch {
    // There is no analytics client until the user accepts the agreements.
  }
}

function stripQuery(url: string): string {
  return url.split('?', 1)[0] ?? url;
}
