import type { FeedEntry } from '@/services/api/types/feed';
import { VoiceListType } from '@/services/api/types/voice';
import {
  mockResponse,
  pending,
  resetTransport,
  requestsTo,
  settle,
} from '@/services/query/test-transport';

import { audioPlayerService } from './audio-player-service';
import { usePlayerStore } from './player-store';
import { extractFromFeedItem, startPlaylistFlow } from './playlist-flow';
import { useVoicePlaylistStore } from './playlist-store';
import { fileTrack, resetAudio } from './test-audio';

jest.mock('@/platform/audio/audio-player', () => jest.requireActual('./test-audio'));
jest.mock('@/services/api/voice-stream', () => jest.requireActual('./test-audio'));
jest.mock('@/services/http/clients', () => jest.requireActual('@/services/query/test-transport'));

const card = (entry_id: string, more: Partial<FeedEntry> = {}): FeedEntry => ({
  entry_id,
  entry_type: 7,
  title: entry_id,
  abstract: '潮汐',
  channel: { channel_id: 'c' },
  ...more,
});
const cards = (count: number) => Array.from({ length: count }, (_, index) => card(`${index}`));
const isShown = jest.fn(() => true);
const navigateToPlayer = jest.fn();
const saveVoiceList = jest.fn();
const start = (list: FeedEntry[], startEntryId?: string) =>
  startPlaylistFlow({
    cards: list,
    extract: extractFromFeedItem,
    voiceListType: VoiceListType.SubscriptionList,
    playChannel: true,
    startEntryId,
    channelIds: ['all'],
    cursor: 'next',
    isShown,
    navigateToPlayer,
    saveVoiceList,
  });
const listed = () => useVoicePlaylistStore.getState().articles.map(({ entry_id }) => entry_id);
const queued = () => usePlayerStore.getState().queue.map(({ title }) => title);
const saved = () =>
  saveVoiceList.mock.lastCall[0].entry_list.map(({ entry_id }: FeedEntry) => entry_id);

beforeEach(async () => {
  resetTransport();
  await audioPlayerService.clearQueue();
  resetAudio();
  useVoicePlaylistStore.getState().clear();
});

test('a feed plays from the chosen card on, and the server fills up the list', async () => {
  const more = [card('b'), card('mute', { abstract: ' ' }), card('x'), card('x'), card('y')];
  mockResponse('/article_list', () => ({ entry_list: more }));
  const feed = [
    card('a'),
    card('chosen', { abstract: '' }),
    card('b', { entry_type: 12 }),
    card('b'),
    card('lost', { channel: undefined }),
    card('d'),
  ];
  await start(feed, 'chosen');
  expect(navigateToPlayer).toHaveBeenCalledTimes(1);
  expect(queued()).toEqual(['b', 'd']);
  expect(saveVoiceList.mock.lastCall[0].entry_list).toEqual([
    { entry_id: 'b', entry_type: 12, channel_id: 'c', play_channel: false },
    { entry_id: 'd', entry_type: 7, channel_id: 'c', play_channel: true },
  ]);
  await settle();
  expect(requestsTo('/article_list')).toEqual([
    { voice_list_type: 2, limit: 48, channel_ids: ['all'], cursor: 'next' },
  ]);
  expect(queued()).toEqual(['b', 'd', 'x', 'y']);
  expect(listed()).toEqual(queued());
  expect(saved()).toEqual(queued());
});

test('a long feed needs no articles from the server', async () => {
  await start(cards(60), 'gone');
  await settle();
  expect(listed()).toHaveLength(50);
  expect(listed()[0]).toBe('0');
  expect(requestsTo('/article_list')).toEqual([]);
});

test('without playable cards the playlist comes from the server', async () => {
  mockResponse('/article_list', () => ({}));
  jest.spyOn(console, 'warn').mockImplementationOnce(() => {});
  await start([]);
  expect(navigateToPlayer).not.toHaveBeenCalled();
  mockResponse('/article_list', () => ({ entry_list: [card('x')] }));
  isShown.mockReturnValueOnce(false);
  await start([]);
  expect(navigateToPlayer).not.toHaveBeenCalled();
  await start([]);
  expect(navigateToPlayer).toHaveBeenCalledTimes(1);
  expect(queued()).toEqual(['x']);
});

test.each([
  ['late entries', [card('a')]],
  ['a late list', []],
])('%s: playback that was started meanwhile continues', async (_, feed) => {
  const slow = pending();
  mockResponse('/article_list', () => slow.promise);
  const flow = start(feed);
  await settle();
  navigateToPlayer.mockClear();
  const before = listed();
  await audioPlayerService.play(fileTrack('daily'));
  slow.resolve({ entry_list: [card('x')] });
  await flow;
  await settle();
  expect(queued()).toEqual(['daily']);
  expect(listed()).toEqual(before);
  expect(navigateToPlayer).not.toHaveBeenCalled();
});
