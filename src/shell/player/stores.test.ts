/*
 * Tests the player and playlist stores together with what they keep on the device, which is a map
 * in memory here. `startApp` loads fresh copies of the stores that read the same map, so one test
 * can go through several starts of the app. The stores begin reading when they are loaded: a test
 * awaits `read` to see the stored list, or changes a store before that to imitate a slow read.
 */
import type { PlaylistArticle } from '@/services/api/types/voice';

import type { PlayerTrack } from './types';

/**
 * The `mock` prefix is required: Jest lets a hoisted mock factory use only outer variables named
 * that way.
 */
const mockDevice = new Map<string, string>();
const mockWrite = jest.fn(async (key: string, text: string) => void mockDevice.set(key, text));
jest.mock('@/platform/storage/key-value-store', () => ({
  keyValueStore: {
    getItem: async (key: string) => mockDevice.get(key) ?? null,
    setItem: (key: string, text: string) => mockWrite(key, text),
  },
}));

const article = (entry_id: string): PlaylistArticle => ({
  entry_id,
  entry_type: 7,
  channel_id: 'c',
  title: entry_id,
  has_abstract: true,
});
const many = (count: number) => Array.from({ length: count }, (_, index) => article(`${index}`));
const track = (id: string, sourceType: PlayerTrack['sourceType'] = 'tts') =>
  ({ id, sourceType, title: id }) as PlayerTrack;

/** Loads the stores again, as a start of the app does, with the data on the device. */
async function startApp() {
  // Without this, the imports would return the stores already in memory. `mockDevice` belongs to
  // the test file and survives.
  jest.resetModules();
  const player = (await import('./player-store')).usePlayerStore;
  const playlist = await import('./playlist-store');
  return { player, playlist: playlist.useVoicePlaylistStore, read: playlist.waitForStoredPlaylist };
}

beforeEach(() => mockDevice.clear());

test('the playlist has no duplicates and at most fifty articles, and counts only real changes', async () => {
  const { playlist } = await startApp();
  const { getState } = playlist;
  const ids = () => getState().articles.map(({ entry_id }) => entry_id);
  getState().setArticles([article('a'), article('b'), article('c')]);
  getState().insertAbove('a', article('c'));
  expect(ids()).toEqual(['c', 'a', 'b']);
  // "b" is taken out before the index is looked up, which gives c, b, a. An unknown anchor then
  // puts "d" at the end and "e" at the top.
  getState().insertBelow('c', article('b'));
  getState().insertBelow('gone', article('d'));
  getState().insertAbove('gone', article('e'));
  expect(ids()).toEqual(['e', 'c', 'b', 'a', 'd']);

  const { revision } = getState();
  // Neither call alters the list, so `revision` must stay: raising it would make a running sync
  // ignore its response.
  getState().removeIfPresent('gone');
  getState().appendArticles([article('a')]);
  expect(getState().revision).toBe(revision);
  getState().appendArticles([article('f'), article('f')]);
  expect(ids()).toEqual(['e', 'c', 'b', 'a', 'd', 'f']);

  // Cut to "0" to "49". "late" would be the 51st and is dropped, while "first" at the top pushes
  // out "49".
  getState().setArticles(many(60));
  getState().insertBelow(null, article('late'));
  expect(ids()).toHaveLength(50);
  expect(ids()).not.toContain('late');
  getState().insertAbove(null, article('first'));
  expect(ids().slice(-1)).toEqual(['48']);
});

test('a slow read of the stored state does not undo changes made since the start', async () => {
  const first = await startApp();
  await first.read();
  first.player.getState().setPlaybackRate(1.5, 'tts');
  first.player.getState().setQueue([track('old')]);
  first.playlist.getState().setArticles([article('old')]);
  // Gives the writes time to reach the map before the next start reads it.
  await new Promise((resolve) => setTimeout(resolve, 0));

  const restarted = await startApp();
  await restarted.read();
  // Revision 0 shows that the list came from the device and not from a change.
  expect(restarted.playlist.getState()).toMatchObject({ revision: 0, articles: [article('old')] });
  expect(restarted.player.getState()).toMatchObject({ queue: [track('old')], currentTrack: null });

  const changed = await startApp();
  // Raises `revision` before the stored list arrives, so the merge keeps the empty list. The
  // player keeps its new queue but still takes the stored rate.
  changed.playlist.getState().clear();
  changed.player.getState().setQueue([track('new')]);
  await changed.read();
  // `read` waits for the playlist store only, so the player's store gets a moment of its own.
  await new Promise((resolve) => setTimeout(resolve, 0));
  expect(changed.playlist.getState().articles).toEqual([]);
  expect(changed.player.getState()).toMatchObject({
    queue: [track('new')],
    playbackRates: { tts: 1.5, pregenerated: 1 },
  });
});

test('the playback position is not persisted', async () => {
  const { player, read } = await startApp();
  await read();
  player.getState().setQueue([track('a')]);
  // Forgets the write caused by the queue, so only writes caused by progress would count.
  mockWrite.mockClear();
  player.getState().setProgress(1, 10);
  player.getState().setProgress(2, 10);
  expect(mockWrite).not.toHaveBeenCalled();
});

test('a track sets its rate, duration and subtitles, and the active line follows the position', async () => {
  const { player } = await startApp();
  const { getState } = player;
  const lines = [
    { content: '一', clipStart: 0, clipEnd: 4 },
    { content: '二', clipStart: 4, clipEnd: 9 },
    { content: '三', clipStart: 0, clipEnd: 0 },
  ];
  getState().setPlaybackRate(1.5, 'tts');
  // The rate is kept per source type, so the 1.5 set for "tts" doesn't apply to this track.
  getState().setCurrentTrack({ ...track('daily', 'pregenerated'), duration: 9, subtitles: lines });
  expect(getState()).toMatchObject({ playbackRate: 1, duration: 9, ttsStreamReady: true });
  // A line includes its start but not its end: 4 belongs to the second line, and 9 to none. The
  // line without timing never becomes active, and a duration of 0 leaves the known 9 in place.
  const active = [3.9, 4, 9].map((position) => {
    getState().setProgress(position, 0);
    return getState().activeSubtitleIndex;
  });
  expect(active).toEqual([0, 1, -1]);
  expect(getState().duration).toBe(9);

  getState().setCurrentTrack(track('a'));
  expect(getState()).toMatchObject({ playbackRate: 1.5, duration: 0, ttsStreamReady: false });
  getState().setMiniBarPosition(5, 5);
  getState().reset();
  expect(getState()).toMatchObject({
    miniBarVisible: false,
    miniBarPosition: { x: -1, y: -1 },
    playbackRates: { tts: 1.5 },
  });
});
