/*
 * Tests how flags are fetched, stored and handed to PostHog, using the real store with a fake
 * request and a fake client. The store is reset before each test, but `inFlight` and
 * `accountVersion` live on in the module. A test must therefore let its requests settle before it
 * ends.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';

import { getFeatureFlags } from '@/services/api/flags';
import { setPostHogClient } from '@/services/http/analytics-client';

import {
  dropUserUnitFlags,
  exposeFeatureFlag,
  hydrateFeatureFlags,
  refreshFeatureFlags,
} from './feature-flags';
import { sanitizeFlags, shouldRefetch } from './flag-rules';
import { useFeatureFlagStore } from './flag-store';

jest.mock('@/services/api/flags', () => ({ getFeatureFlags: jest.fn() }));

const fetchFlags = getFeatureFlags as jest.Mock;
const posthog = {
  overrideFeatureFlag: jest.fn(),
  // Mirrors the store, so a flag set there also passes the client check in `exposeFeatureFlag`.
  getFeatureFlags: () => useFeatureFlagStore.getState().flags,
  getFeatureFlag: jest.fn(),
};
const MINUTE = 60_000;
const state = () => useFeatureFlagStore.getState();

beforeEach(() => {
  setPostHogClient(posthog as never);
  useFeatureFlagStore.setState(useFeatureFlagStore.getInitialState());
});

// The current time is minute 1000 and the limit is 30 minutes. An age of exactly 30 is due, and so
// is a fetch time in the future, which could otherwise block refreshes until the clock catches up.
test.each([
  ['never fetched', 0, true],
  ['29 minutes old', 1000 * MINUTE - 29 * MINUTE, false],
  ['30 minutes old', 1000 * MINUTE - 30 * MINUTE, true],
  ['from a clock that was ahead', 1001 * MINUTE, true],
])('flags %s', (_, fetchedAt, due) => {
  expect(shouldRefetch(fetchedAt, 1000 * MINUTE, 30 * MINUTE)).toBe(due);
});

test('only variants that are non-empty strings are kept', () => {
  const flags = { digest: 'test', empty: '', count: 1, on: true, none: null, list: [] };
  expect(sanitizeFlags(flags)).toEqual({ digest: 'test' });
});

test('a response replaces the flags, and an empty one removes the overrides', async () => {
  fetchFlags.mockResolvedValueOnce({ flags: { digest: 'test' }, server_time: 7 });
  await refreshFeatureFlags({ now: 5 });
  // `fetchedAt` is the `now` of the call, so the age counts from the start of the request.
  expect(state()).toMatchObject({ flags: { digest: 'test' }, serverTime: 7, fetchedAt: 5 });
  expect(posthog.overrideFeatureFlag).toHaveBeenLastCalledWith({ digest: 'test' });

  fetchFlags.mockResolvedValueOnce({ flags: {}, server_time: 8 });
  await refreshFeatureFlags({ force: true });
  expect(posthog.overrideFeatureFlag).toHaveBeenLastCalledWith(null);
});

test.each([[{ flags: [] }], [{ flags: null }], [{}], [null], [new Error('offline')]])(
  'an invalid response changes nothing (%p)',
  async (response) => {
    state().setFlags({ digest: 'test' }, 1, 2);
    if (response instanceof Error) fetchFlags.mockRejectedValueOnce(response);
    else fetchFlags.mockResolvedValueOnce(response);
    await refreshFeatureFlags({ force: true });
    // The unchanged `fetchedAt` means that a failed refresh doesn't put off the next one.
    expect(state()).toMatchObject({ flags: { digest: 'test' }, fetchedAt: 2 });
  },
);

test('refreshes share one request, and a forced one sends another after it', async () => {
  // Collects the `resolve` function of each request, so that the test decides when each one is
  // answered.
  const responders: ((response: unknown) => void)[] = [];
  fetchFlags.mockImplementation(() => new Promise((resolve) => responders.push(resolve)));
  const first = refreshFeatureFlags();
  expect(refreshFeatureFlags()).toBe(first);
  const forced = refreshFeatureFlags({ force: true });
  // The forced refresh is chained to the running request and hasn't sent its own yet.
  expect(fetchFlags).toHaveBeenCalledTimes(1);

  responders[0]!({ flags: { digest: 'old' } });
  await first;
  await Promise.resolve();
  expect(fetchFlags).toHaveBeenCalledTimes(2);
  responders[1]!({ flags: { digest: 'new' } });
  await forced;
  expect(state().flags).toEqual({ digest: 'new' });
});

test("a logout removes the account's flags, and ignores a pending response", async () => {
  state().setFlags({ pay_by_user: 'on', pay_by_user_v2: 'on' }, 1, 2);
  let respond: (response: unknown) => void = () => {};
  fetchFlags.mockReturnValueOnce(new Promise((resolve) => (respond = resolve)));
  const refresh = refreshFeatureFlags({ force: true });
  // Raises `accountVersion` while the request is pending. The response then no longer matches the
  // version noted at its start and is discarded; otherwise it would bring `pay_by_user` back.
  dropUserUnitFlags();
  respond({ flags: { pay_by_user: 'on' } });
  await refresh;
  expect(state()).toMatchObject({ flags: { pay_by_user_v2: 'on' }, fetchedAt: 2 });
  expect(posthog.overrideFeatureFlag).toHaveBeenLastCalledWith({ pay_by_user_v2: 'on' });
});

test('only a flag that the user has is exposed', () => {
  state().setFlags({ digest: 'test' }, 1, 2);
  // The user doesn't have this flag, so the call returns before it reaches the client.
  exposeFeatureFlag('other');
  exposeFeatureFlag('digest');
  expect(posthog.getFeatureFlag.mock.calls).toEqual([['digest']]);
});

test('reading the stored flags blocks the startup for at most 1500 ms', async () => {
  jest.useFakeTimers();
  // This read never finishes, so only the timeout can end the wait.
  jest.mocked(AsyncStorage.getItem).mockReturnValueOnce(new Promise(() => {}));
  const hydrated = jest.fn();
  void hydrateFeatureFlags().then(hydrated);
  await jest.advanceTimersByTimeAsync(1499);
  expect(hydrated).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(hydrated).toHaveBeenCalled();
  // The store is marked as hydrated even though nothing was restored, so the startup can go on.
  expect(state().hydrated).toBe(true);
  jest.useRealTimers();
});

test('stored flags are restored unless newer ones have been fetched', async () => {
  const saved = { state: { flags: { digest: 'saved' }, fetchedAt: 5, serverTime: 6 }, version: 1 };
  const save = () => AsyncStorage.setItem('feature-flags-storage', JSON.stringify(saved));
  await save();
  await hydrateFeatureFlags();
  expect(state()).toMatchObject({ flags: { digest: 'saved' }, fetchedAt: 5, hydrated: true });

  // These flags have a `fetchedAt` of 7, newer than the saved 5, so the restore must not replace
  // them.
  state().setFlags({ digest: 'fetched' }, 8, 7);
  // Puts the older record back, because a change of the store is itself written to the storage.
  await save();
  // Called directly, because `hydrateFeatureFlags` doesn't read again once the store has hydrated.
  await useFeatureFlagStore.persist.rehydrate();
  expect(state().flags).toEqual({ digest: 'fetched' });
});
