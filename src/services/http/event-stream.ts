import { fetch } from 'expo/fetch';

import { watchConnection } from '@/platform/connection-watch';

import { getHost } from './environment';
import { AccountChangedError, ApiError, type ApiEnvelope, HttpError } from './errors';
import type { HeaderMap } from './request-headers';
import { sendWithTokenRefresh } from './token-refresh';

/** Some streams end with a `data:` line that contains this text instead of JSON. */
const END_MARKER = '[DONE]';

/** An AI model may think for this long before its first text or sound, in milliseconds. */
const FIRST_CONTENT_LIMIT = 90_000;

export interface EventStreamHandlers {
  /** Called at most once, right before the request is sent for the first time. */
  onStart?: () => void;
  onPacket: (packet: unknown) => void;
  /** Called at most once, right before `onEnd`. */
  onError?: (error: Error) => void;
  /**
   * Called once and last, after success or failure, but not if the caller stops the stream.
   * `hasEndMarker` is true if the server has sent the end marker. A stream that should have one is
   * incomplete without it: Safari reports no error when the connection breaks.
   */
  onEnd: (hasEndMarker: boolean) => void;
}

/**
 * Sends a POST request whose response is a stream of `data:` lines, each with one JSON packet.
 * There is no overall timeout, but the stream fails if no data arrives for a while. Unlike
 * `request`, it doesn't log the user out when the server responds that a login is required. The
 * returned function stops the stream; after that, no callback is called.
 */
export function openEventStream(
  path: string,
  body: unknown,
  { onStart, onPacket, onError, onEnd }: EventStreamHandlers,
  logTag: string,
): () => void {
  const abortController = new AbortController();
  const { signal } = abortController;
  let stopped = false;
  let hasStarted = false;
  let hasEndMarker = false;

  const watch = watchConnection(() => abortController.abort());

  async function read(headers: HeaderMap) {
    if (stopped) return;
    if (!hasStarted) onStart?.();
    hasStarted = true;
    watch.restart(FIRST_CONTENT_LIMIT);
    const request = { method: 'POST', headers, body: JSON.stringify(body), signal };
    const response = await fetch(getHost('public') + path, request).catch(throwNetworkError);
    const type = response.headers.get('content-type') ?? '';
    if (response.ok && type && !/text\/event-stream|application\/json/.test(type)) {
      abortController.abort();
      throw new Error(`服务器返回了非预期的内容类型: ${type}`);
    }
    let hasContent = false;
    let packetError: Error | undefined;
    const lineReader = createLineReader((text) => {
      if (stopped || packetError) return;
      try {
        const packet = JSON.parse(text);
        // Some servers send all fields, empty ones, too.
        const isEmpty = !Object.values(packet?.data ?? {})
          .flat()
          .some(Boolean);
        if (packet?.code && isEmpty) {
          const message = packet.msg || 'API error';
          // An expired token repeats the request. After the first content, that would double it.
          packetError = hasContent ? new Error(message) : new ApiError(packet.code, message);
          return;
        }
        if (!isEmpty) hasContent = true;
        onPacket(packet);
      } catch (error) {
        console.warn(logTag, 'Skipped a packet:', error);
      }
    });
    const reader = response.body?.getReader();
    const decoder = new TextDecoder();
    while (reader) {
      const { done, value } = await reader.read().catch(throwNetworkError);
      if (stopped) return;
      if (done) break;
      lineReader.add(decoder.decode(value, { stream: true }));
      watch.restart(hasContent ? undefined : FIRST_CONTENT_LIMIT);
      if (packetError) {
        void reader.cancel().catch(() => {});
        throw packetError;
      }
    }
    const failure = describeFailure(response, type, lineReader.getPlainText());
    if (failure) throw failure;
    hasEndMarker = lineReader.hasEndMarker();
  }

  const headers = { Connection: 'keep-alive', Accept: 'text/event-stream' };
  void sendWithTokenRefresh(read, { headers })
    .catch((error: Error) => {
      if (stopped) return;
      if (!(error instanceof AccountChangedError)) console.error(logTag, error);
      onError?.(error);
    })
    .finally(() => {
      watch.stop();
      if (stopped) return;
      stopped = true;
      // After an `AccountChangedError`, the response may still be arriving.
      abortController.abort();
      onEnd(hasEndMarker);
    });
  return () => {
    stopped = true;
    abortController.abort();
  };
}

function throwNetworkError(): never {
  throw new Error('Network error');
}

/** Splits the received chunks into lines. An unterminated last line never reaches `onData`. */
function createLineReader(onData: (text: string) => void) {
  let tail = '';
  let plainText = '';
  let hasData = false;
  let hasMarker = false;
  const dataOf = (line: string) => line.startsWith('data:') && line.slice('data:'.length).trim();
  return {
    add(text: string) {
      const lines = (tail + text).split('\n');
      tail = lines.pop() ?? '';
      for (const line of lines) {
        const data = dataOf(line);
        if (data) {
          hasData = true;
          if (data === END_MARKER) hasMarker = true;
          else onData(data);
        } else if (!hasData) {
          plainText += `${line}\n`;
        }
      }
    },
    /** The whole text of a response without `data:` lines, such as an error; otherwise empty. */
    getPlainText: () => (hasData ? '' : plainText + tail),
    /** The marker also counts in an unterminated last line. */
    hasEndMarker: () => hasMarker || dataOf(tail) === END_MARKER,
  };
}

function describeFailure(
  { ok, status }: { ok: boolean; status: number },
  type: string,
  text: string,
): Error | undefined {
  const envelope = readEnvelope(text);
  if (ok) {
    if (!envelope?.code) return undefined;
    return new ApiError(envelope.code, envelope.msg || `Error ${envelope.code}`);
  }
  const fallback = `HTTP error! status: ${status}`;
  if (type.includes('application/json')) {
    return new HttpError(status, envelope?.msg || envelope?.message || fallback);
  }
  return new HttpError(status, text ? `${fallback}. Response: ${text.slice(0, 200)}` : fallback);
}

function readEnvelope(text: string): Partial<ApiEnvelope & { message: string }> | null {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}
