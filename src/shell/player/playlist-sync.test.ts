/*
 * Runs the real playlist store, saver and sync against a mocked transport, and checks which
 * requests go out and which list the device ends up with. Each test starts logged in as "reader"
 * with a complete list of one article, "old". The time of the last sync and the store itself live
 * in modules and carry over between tests, so most tests pass `true` to get past the one-minute
 * limit.
 */
import type { VoiceEntries } from '@/services/api/types/voice';
import { setDeviceOwner } from '@/services/http/account-work';
import { clearTokens, saveTokens } from '@/services/http/token-store';
import { mockResponse, pending, resetTransport, requestsTo } from '@/services/query/test-transport';
import { voiceListSaver } from '@/services/query/voice-list-saver';

import { useVoicePlaylistStore } from './playlist-store';
import { savePlaylist, syncVoicePlaylist } from './playlist-sync';
import { toEntryList } from './tracks';

// Jest moves this call above the imports, so the factory loads the module itself. It is the same
// module that `mockResponse` comes from, so the answers set in the tests reach the sync.
jest.mock('@/services/http/clients', () => jest.requireActual('@/services/query/test-transport'));

/**
 * An item as the server sends it. One with a blank abstract isn't playable, and the sync leaves it
 * out.
 */
const item = (entry_id: string, abstract = '潮汐') => ({ entry_id, entry_type: 7, abstract });
const article = (entry_id: string) =>
  ({ entry_id, entry_type: 7, channel_id: '', title: entry_id, has_abstract: true }) as const;
const playlist = () => useVoicePlaylistStore.getState();
const ids = () => playlist().articles.map(({ entry_id }) => entry_id);
const logIn = (userId: string) =>
  saveTokens({ accessToken: 'access', authToken: 'auth', userId, bId: '' });
const requestCount = () => requestsTo('/voice/list').length;

beforeEach(async () => {
  resetTransport();
  await logIn('reader');
  // Marks the list as complete, so a sync replaces it instead of merging. It also raises
  // `revision`, which stops a late read of the stored list from overwriting it.
  playlist().setArticles([article('old')]);
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

test('the server’s list is fetched at most once a minute, even after a failure', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(1e12);
  // An answer without a list counts as a failure. The time of the sync is noted before the
  // request, so the minute starts anyway.
  mockResponse('/voice/list', () => ({ entry_list: null }));
  await syncVoicePlaylist();
  expect(ids()).toEqual(['old']);

  mockResponse('/voice/list', () => ({
    entry_list: [item('a'), null, item('mute', ' '), item('b')],
  }));
  // One millisecond short of the interval, so nothing is requested. At exactly 60,000 the sync is
  // due again.
  now.mockReturnValue(1e12 + 59_999);
  await syncVoicePlaylist();
  expect(requestCount()).toBe(1);
  now.mockReturnValue(1e12 + 60_000);
  await syncVoicePlaylist();
  expect(ids()).toEqual(['a', 'b']);

  // The clock hasn't moved, but a different account makes a sync due at once.
  await logIn('other');
  await syncVoicePlaylist();
  expect(requestCount()).toBe(3);
  now.mockRestore();
});

test('changes made during a sync are kept', async () => {
  const slow = pending();
  mockResponse('/voice/list', () => slow.promise);
  const sync = syncVoicePlaylist(true);
  // Lets the sync read `revision` and send its request first. If the list changed before that, the
  // sync would take the change for its starting point and accept the response.
  await new Promise((resolve) => setTimeout(resolve, 0));
  playlist().setArticles([]);
  slow.resolve({ entry_list: [item('a')] });
  await sync;
  expect(ids()).toEqual([]);
});

test('an unsaved change is sent and not overwritten', async () => {
  mockResponse('/save_list', () => Promise.reject(new Error('offline')));
  await voiceListSaver.saveNow({ entry_list: [] }).catch(() => {});
  voiceListSaver.save({ entry_list: [] });
  mockResponse('/save_list', () => ({}));
  // The body sent is the store's current list, "old", not the empty one whose save failed. Once it
  // is sent, the sync returns without fetching.
  await syncVoicePlaylist(true);
  expect(requestCount()).toBe(0);
  expect(requestsTo('/save_list').at(-1)).toMatchObject({ entry_list: [{ entry_id: 'old' }] });
  expect(await voiceListSaver.hasUnsaved()).toBe(false);
});

test('an unsaved change is sent only if no other device has changed the list since', async () => {
  const entryList = (text: string) => ({ entry_list: [...text].map((id) => item(id)) });
  // Each case has the server's list at the second sync, the number of save requests including the
  // two that fail, and the final list. With "xa", "x" came from another device, so nothing more is
  // sent and the server's list wins.
  for (const [serverList, sentLists, finalList] of [
    ['a', 3, 'cba'],
    // The server has saved the first change, but its response was lost.
    ['ba', 3, 'cba'],
    ['xa', 2, 'xa'],
  ] as const) {
    resetTransport();
    mockResponse('/voice/list', () => entryList('a'));
    await syncVoicePlaylist(true);
    mockResponse('/save_list', () => Promise.reject(new Error('offline')));
    // Each article goes to the top, so the failed saves hold "ba" and then "cba".
    for (const id of ['b', 'c']) {
      playlist().insertAbove(null, article(id));
      await voiceListSaver.saveNow(toEntryList(playlist().articles)).catch(() => {});
    }
    mockResponse('/voice/list', () => entryList(serverList));
    mockResponse('/save_list', () => ({}));
    await syncVoicePlaylist(true);
    expect(ids().join('')).toBe(finalList);
    expect(requestsTo('/save_list')).toHaveLength(sentLists);
    expect(await voiceListSaver.hasUnsaved()).toBe(false);
  }
});

test('an unsaved change is sent if the server’s earlier list is unknown', async () => {
  // With no earlier server list to compare with, "a" can't be recognized as another device's
  // change, so the device's list is sent.
  await voiceListSaver.discard();
  mockResponse('/save_list', () => Promise.reject(new Error('offline')));
  await voiceListSaver.saveNow(toEntryList(playlist().articles)).catch(() => {});
  mockResponse('/voice/list', () => ({ entry_list: [item('a')] }));
  mockResponse('/save_list', () => ({}));
  await syncVoicePlaylist(true);
  expect(ids()).toEqual(['old']);
  expect(requestsTo('/save_list')).toHaveLength(2);
});

test('an article deleted at the start of a sync does not return', async () => {
  playlist().setArticles([article('a'), article('b')]);
  // Deletes "a" while the saver is still checking for unsaved changes. The sync hands over a
  // function that reads the store, not a finished list, so the deletion is included.
  jest.spyOn(voiceListSaver, 'hasUnsaved').mockImplementationOnce(async () => {
    playlist().removeIfPresent('a');
    savePlaylist();
    return true;
  });
  await syncVoicePlaylist(true);
  expect(requestsTo('/save_list').at(-1)).toMatchObject({ entry_list: [{ entry_id: 'b' }] });
});

test('an older list is never sent after a newer one', async () => {
  const lists = () =>
    (requestsTo('/save_list') as VoiceEntries[]).map(({ entry_list }) =>
      entry_list.map(({ entry_id }) => entry_id).join(),
    );
  jest.useFakeTimers();
  mockResponse('/save_list', () => Promise.reject(new Error('offline')));
  savePlaylist();
  await jest.advanceTimersByTimeAsync(300);

  // The user deletes the whole list, and the app returns to the foreground before the server
  // responds.
  const slow = pending();
  mockResponse('/save_list', () => slow.promise);
  // The store is emptied only after the save succeeds. Until then it still holds "old", which the
  // sync must not send after the empty list.
  const deletion = voiceListSaver
    .saveNow({ entry_list: [] })
    .then(() => playlist().setArticles([]));
  const sync = syncVoicePlaylist(true);
  await jest.advanceTimersByTimeAsync(0);
  slow.resolve({});
  await Promise.all([deletion, sync]);
  expect(lists()).toEqual(['old', '']);

  // The save of "a" is slow. A sync waits behind it and sends the changes made meanwhile.
  const slower = pending();
  mockResponse('/save_list', () => slower.promise);
  const change = (id: string) => {
    playlist().insertAbove(null, article(id));
    savePlaylist();
  };
  change('a');
  await jest.advanceTimersByTimeAsync(300);
  change('b');
  const laterSync = syncVoicePlaylist(true);
  // The save of "a" is still unanswered, so "b" has to wait. By the time it can go out, "c" has
  // been added, and one request carries both.
  await jest.advanceTimersByTimeAsync(300);
  change('c');
  slower.resolve({});
  await laterSync;
  await jest.advanceTimersByTimeAsync(300);
  expect(lists().slice(2)).toEqual(['a', 'c,b,a']);
  jest.useRealTimers();
});

test('a list started on an empty device is merged with the server’s before it is saved', async () => {
  jest.useFakeTimers();
  // Marks the list as incomplete, so `savePlaylist` starts a sync instead of saving "x" over the
  // server's list.
  playlist().clear();
  mockResponse('/voice/list', () => Promise.reject(new Error('offline')));
  playlist().insertAbove(null, article('x'));
  savePlaylist();
  await jest.advanceTimersByTimeAsync(1000);
  expect([requestCount(), requestsTo('/save_list')]).toEqual([1, []]);

  mockResponse('/voice/list', () => ({ entry_list: [item('a'), item('x'), item('b')] }));
  // Passes the first retry, due 3000 ms after the failure. The device's "x" stays in front, and
  // the server's copy of it is skipped.
  await jest.advanceTimersByTimeAsync(4000);
  expect(ids()).toEqual(['x', 'a', 'b']);
  expect(requestsTo('/save_list')).toMatchObject([
    { entry_list: [{ entry_id: 'x' }, { entry_id: 'a' }, { entry_id: 'b' }] },
  ]);
  jest.useRealTimers();
});

test('after an expired login the list is kept for the same account', async () => {
  setDeviceOwner('reader');
  // Without a logged-in user the sync returns before it sends anything.
  await clearTokens();
  await syncVoicePlaylist(true);
  expect(requestCount()).toBe(0);
  setDeviceOwner(null);
});
