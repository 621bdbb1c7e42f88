import { notifyManager, QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';

notifyManager.setNotifyFunction((notify) => act(notify));
// Notify in a microtask: a timer could fire after the test's assertions on a slow machine.
notifyManager.setScheduler(queueMicrotask);

type Handler = (body: Record<string, unknown>) => unknown;

const handlers = new Map<string, Handler>();
const caches: QueryClient[] = [];
const calls: { path: string; body: unknown }[] = [];

async function send(path: string, body: unknown = {}): Promise<unknown> {
  calls.push({ path, body: JSON.parse(JSON.stringify(body)) });
  const matchingPath = [...handlers.keys()].find((pathEnd) => path.endsWith(pathEnd));
  return matchingPath ? handlers.get(matchingPath)?.(body as Record<string, unknown>) : {};
}

const client = { get: send, post: send };

/** Replaces `services/http/clients` in tests. Endpoint functions are real, the network isn't. */
export const publicClient = client;
export const tidewickClient = client;
export const passportClient = client;

/** Sets the response to every request whose path ends with `path`. */
export function mockResponse(path: string, handler: Handler): void {
  handlers.set(path, handler);
}

/** The bodies of all requests whose path ends with `path`, oldest first. */
export const requestsTo = (path: string) =>
  calls.filter((call) => call.path.endsWith(path)).map((call) => call.body);

export function resetTransport(): void {
  handlers.clear();
  calls.length = 0;
  for (const cache of caches.splice(0)) cache.clear();
}

/** A promise that the test settles itself. */
export function pending<T = unknown>() {
  let resolve!: (value: T) => void;
  let reject!: (error: Error) => void;
  const promise = new Promise<T>((onResolve, onReject) => {
    resolve = onResolve;
    reject = onReject;
  });
  return { promise, resolve, reject };
}

/** Renders a hook with a new query cache. */
export function renderWithCache<Result>(hook: () => Result) {
  const cache = new QueryClient({
    defaultOptions: {
      queries: { retry: false, staleTime: 180_000, gcTime: Infinity },
      mutations: { gcTime: Infinity },
    },
  });
  caches.push(cache);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={cache}>{children}</QueryClientProvider>
  );
  return { cache, ...renderHook(hook, { wrapper }) };
}

/** Lets the callbacks of settled promises and of timers without delay run. */
export const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 0)));
