import { act, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { keyValueStore } from '@/platform/storage/key-value-store';
import { setDeviceOwner } from '@/services/http/account-work';
import { AccountChangedError } from '@/services/http/errors';
import { clearTokens, saveTokens } from '@/services/http/token-store';

import { mockResponse, pending, resetTransport, requestsTo } from './test-transport';
import { useSaveVoiceListMutation } from './voice';
import { voiceListSaver } from './voice-list-saver';

jest.mock('@/services/http/clients', () => jest.requireActual('./test-transport'));

// The saver listens as soon as it is imported.
const appStateListeners = jest
  .mocked(AppState.addEventListener)
  .mock.calls.map(([, listener]) => listener);

const createList = (...ids: string[]) => ({
  entry_list: ids.map((entry_id) => ({ entry_id, entry_type: 7 })),
});
const logIn = (userId: string) =>
  saveTokens({ accessToken: 'access', authToken: 'auth', userId, bId: '' });
const advanceTime = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

beforeEach(async () => {
  jest.useFakeTimers();
  await logIn('reader');
});
afterEach(async () => {
  await advanceTime(1000);
  await voiceListSaver.saveNow(createList());
  resetTransport();
  jest.useRealTimers();
});

test('only the last of several quick changes is sent, even after the screen has closed', async () => {
  const { result, unmount } = renderHook(useSaveVoiceListMutation);
  for (const id of ['a', 'b', 'c']) {
    result.current.save(createList(id));
    await advanceTime(100);
  }
  unmount();
  await advanceTime(199);
  expect(requestsTo('/save_list')).toEqual([]);
  await advanceTime(1);
  expect(requestsTo('/save_list')).toEqual([createList('c')]);
  expect(await voiceListSaver.hasUnsaved()).toBe(false);
});

test('without timers, changes are sent when the app leaves the foreground, and after that', async () => {
  voiceListSaver.save(createList('a'));
  AppState.currentState = 'background';
  appStateListeners.forEach((listener) => listener('background'));
  await advanceTime(0);
  expect(requestsTo('/save_list')).toEqual([createList('a')]);
  voiceListSaver.save(createList('b'));
  await advanceTime(0);
  AppState.currentState = 'active';
  await advanceTime(1000);
  expect(requestsTo('/save_list')).toEqual([createList('a'), createList('b')]);
});

test('a change is unsaved until the server has the last one, and only for its own account', async () => {
  mockResponse('/save_list', () => Promise.reject(new Error('offline')));
  voiceListSaver.save(createList('a'));
  await advanceTime(300);
  expect(await voiceListSaver.hasUnsaved()).toBe(true);

  const slow = pending();
  mockResponse('/save_list', () => slow.promise);
  const sync = voiceListSaver.saveNow(createList('a'));
  voiceListSaver.save(createList('b'));
  slow.resolve({});
  await sync;
  expect(await voiceListSaver.hasUnsaved()).toBe(true);

  await logIn('other');
  await advanceTime(300);
  expect(requestsTo('/save_list')).not.toContainEqual(createList('b'));
  expect(await voiceListSaver.hasUnsaved()).toBe(false);
});

test('an unsaved change is kept after the login expires, but only for the same user', async () => {
  setDeviceOwner('reader');
  await clearTokens();
  voiceListSaver.save(createList('a'));
  await advanceTime(300);
  expect(await voiceListSaver.hasUnsaved()).toBe(true);
  await expect(voiceListSaver.saveNow(createList('a'))).rejects.toThrow();
  expect(requestsTo('/save_list')).toEqual([]);

  await logIn('reader');
  expect(await voiceListSaver.hasUnsaved()).toBe(true);
  await voiceListSaver.saveNow(createList('a'));
  expect(requestsTo('/save_list')).toEqual([createList('a')]);
  expect(await voiceListSaver.hasUnsaved()).toBe(false);
});

test('a logout discards the unsent change, even if the same user logs in again', async () => {
  voiceListSaver.save(createList('a'));
  await voiceListSaver.discard();
  await advanceTime(1000);
  expect(requestsTo('/save_list')).toEqual([]);
  mockResponse('/save_list', () => Promise.reject(new AccountChangedError()));
  await expect(voiceListSaver.saveNow(createList())).rejects.toThrow();
  expect(await voiceListSaver.hasUnsaved()).toBe(false);

  // The same for a change that waits behind another request.
  const slow = pending();
  mockResponse('/save_list', () => slow.promise);
  const [first, second] = [createList('a'), createList('b')].map(voiceListSaver.saveNow);
  setDeviceOwner(null);
  await voiceListSaver.discard();
  await logIn('other');
  slow.resolve({});
  await expect(first).rejects.toThrow();
  await expect(second).rejects.toThrow();
  await logIn('reader');
  expect(await voiceListSaver.hasUnsaved()).toBe(false);
  resetTransport();
});

test('a list that is sent at once replaces the waiting one', async () => {
  voiceListSaver.save(createList('a'));
  await voiceListSaver.saveNow(createList());
  await advanceTime(1000);
  expect(requestsTo('/save_list')).toEqual([createList()]);
});

test('a list is known to be on its way before the server has it, in case the app is killed', async () => {
  await voiceListSaver.setServerList(createList('a').entry_list);
  const slow = pending();
  mockResponse('/save_list', () => slow.promise);
  const sending = voiceListSaver.saveNow(createList('b'));
  await advanceTime(0);
  expect(requestsTo('/save_list')).toHaveLength(1);
  expect(await keyValueStore.getItem('tidewick_voice_list_expected')).toBe('["a","b"]');
  slow.resolve({});
  await sending;
});
