import { act, renderHook } from '@testing-library/react-native';

import { voiceListSaver } from '@/services/query/voice-list-saver';
import { toast } from '@/ui/toast';

import { audioPlayerService } from './audio-player-service';
import { usePlayerStore } from './player-store';
import { useVoicePlaylistStore } from './playlist-store';
import { mockAudioResponse, audioCalls, emit, fileTrack, resetAudio } from './test-audio';
import type { ListenableArticle } from './types';
import { detailToArticle, useArticleTts } from './use-article-tts';

const mockNavigate = jest.fn();
jest.mock('expo-router', () => ({ useRouter: () => ({ navigate: mockNavigate }) }));
jest.mock('@/platform/audio/audio-player', () => jest.requireActual('./test-audio'));
jest.mock('@/services/api/voice-stream', () => jest.requireActual('./test-audio'));
jest.mock('@/ui/toast', () => ({ toast: { text: jest.fn() } }));
jest.mock('@/services/query/voice-list-saver', () => ({ voiceListSaver: { save: jest.fn() } }));

const article = (entry_id: string) =>
  ({ entry_id, entry_type: 7, channel_id: 'c', title: entry_id, has_abstract: true }) as const;
const playlist = () => useVoicePlaylistStore.getState();
const listed = () => playlist().articles.map(({ entry_id }) => entry_id);
const saved = () =>
  jest.mocked(voiceListSaver.save).mock.lastCall?.[0].entry_list.map(({ entry_id }) => entry_id);
/** Renders the hook as the article's screen does, and plays or queues the article. */
async function listen(
  entryId: string,
  method: 'startPlay' | 'addToQueue' = 'startPlay',
  record: ListenableArticle = { title: entryId, abstract: '潮汐' },
) {
  const { result } = renderHook(() => useArticleTts(entryId, 'c', '7'));
  await act(() => result.current[method](record));
}
const current = () => usePlayerStore.getState().currentTrack?.title;
const operations = () => audioCalls.map(([operation]) => operation);

beforeEach(async () => {
  await act(() => audioPlayerService.clearQueue());
  resetAudio();
  act(() => void playlist().setArticles([article('a'), article('b')]));
});

test('a new article is inserted before the current one and played', async () => {
  await listen('b');
  expect([current(), listed()]).toEqual(['b', ['a', 'b']]);
  expect(voiceListSaver.save).not.toHaveBeenCalled();

  await listen('x');
  expect([current(), listed()]).toEqual(['x', ['a', 'x', 'b']]);
  expect(saved()).toEqual(listed());
  expect(mockNavigate).toHaveBeenCalledTimes(2);
});

test('the current article is paused and resumed, also after an error', async () => {
  await listen('a');
  for (const state of ['preparing', 'playing', 'paused', 'error'] as const) {
    act(() => emit('state', { state }));
    await listen('a');
  }
  expect(operations()).toEqual(['playQueue', 'pause', 'resume', 'resume']);
});

test('an article without a title or a summary is rejected', async () => {
  await listen('x', 'startPlay', {});
  await listen('x', 'addToQueue', { title: 'x', abstract: ' ', description: '潮汐' });
  expect(jest.mocked(toast.text).mock.calls).toEqual([
    ['文章数据不完整，暂不支持播放'],
    ['该文章暂无精华速览，不支持播放'],
  ]);
  expect(operations()).toEqual([]);
});

test('a queued article follows the current one, and a failed insertion is rolled back everywhere', async () => {
  await listen('a', 'addToQueue');
  expect(current()).toBe('a');
  await listen('x', 'addToQueue');
  expect(toast.text).toHaveBeenLastCalledWith('已加入播放队列');
  expect(listed()).toEqual(['a', 'x', 'b']);
  expect(usePlayerStore.getState().queue.map(({ title }) => title)).toEqual(['a', 'x', 'b']);

  jest.spyOn(console, 'warn').mockImplementation(() => {});
  await act(() => audioPlayerService.play(fileTrack('daily')));
  await listen('y', 'addToQueue');
  expect(toast.text).toHaveBeenLastCalledWith('加入队列失败，请重试');
  expect(listed()).toEqual(['a', 'x', 'b']);
  expect(saved()).toEqual(listed());
});

test('a start that fails shows as an error', async () => {
  mockAudioResponse('playQueue', () => Promise.reject(new Error('no sound')));
  jest.spyOn(console, 'warn').mockImplementationOnce(() => {});
  await listen('a');
  expect(usePlayerStore.getState().playbackState).toBe('error');
});

test('missing fields of an article are taken from its screen', () => {
  const ids = { entryId: '1', channelId: 'c', entryType: '12' };
  const record = { title: '潮汐', channels: [{ name: '海' }], related_resource: [1, 2] };
  expect(detailToArticle(record, ids)).toMatchObject({
    entry_id: '1',
    entry_type: 12,
    channel_id: 'c',
    channel_name: '海',
    topic_single_doc_cnt: 2,
    has_abstract: false,
  });
  expect(detailToArticle(record, { ...ids, channelId: undefined })).toBeNull();
});
