import { renderHook } from '@testing-library/react-native';

import { AuthContext } from '@/shell/auth/use-auth';
import { usePlayerStore, useVoicePlaylistStore } from '@/shell/player/player';

import { resolveCoverLayers } from './cover-layers';
import { isListenable } from './listenable';
import { sourcesByChannel } from './sources-by-channel';
import { useListen } from './use-listen';

const mockStartPlay = jest.fn();
const mockAddToQueue = jest.fn();
jest.mock('expo-router', () => ({
  ...jest.requireActual('expo-router'),
  useNavigation: () => ({ isFocused: () => true }),
}));
jest.mock('@/shell/player/player', () => ({
  ...jest.requireActual('@/shell/player/player'),
  useArticleTts: () => ({ startPlay: mockStartPlay, addToQueue: mockAddToQueue }),
}));

test.each([
  ['#336699', '#336699', 'rgba(51, 102, 153, 0.5)'],
  ['369', '369', 'rgba(51, 102, 153, 0.5)'],
  ['rgb(1, 2, 3)', '#666666', 'rgba(102, 102, 102, 0.5)'],
  [undefined, '#666666', 'rgba(102, 102, 102, 0.5)'],
])('the cover fades into %p', (low_lightness_rgb, background, middle) => {
  const { backgroundColor, gradientColors } = resolveCoverLayers('', { low_lightness_rgb });
  expect([backgroundColor, gradientColors[1]]).toEqual([background, middle]);
});

test.each([
  [{ abstract: '潮汐' }, true],
  [{ description: '潮汐' }, true],
  [{ abstract: ' ', description: '潮汐' }, false],
  [{ abstract: '潮汐', content_is_short: true }, false],
  [{ abstract: '潮汐', content_display_mode: 1 }, false],
])('an article with %j can be listened to: %p', (article, expected) => {
  expect(isListenable(article)).toBe(expected);
});

test('groups source articles by channel, and leaves out those without one', () => {
  const groups = sourcesByChannel({
    channels: [{ channel_id: 'a' }, { channel_id: 'b' }],
    related_resource: ['1', '2', '3', '4', '5'].map((entry_id) => ({ entry_id })),
    entry_info_channel_id_map: { 1: 'b', 2: 'a', 3: 'b', 4: 'gone' },
  });
  expect(groups.map(({ articles }) => articles.map(({ entry_id }) => entry_id))).toEqual([
    ['2'],
    ['1', '3'],
  ]);
});

describe('the listen button', () => {
  const confirm = jest.fn();
  const article = { entryId: 'a', title: '潮汐' } as never;
  const listen = () => {
    const { result } = renderHook(
      () => useListen({ copyId: 'a', copyEntryType: 7, currentItem: article, confirm }),
      { wrapper: (props) => <AuthContext {...props} value={{ isLoggedIn: true } as never} /> },
    );
    result.current();
  };
  const setPlayingTrack = (id: string) =>
    usePlayerStore.setState({ currentTrack: { id } as never });
  beforeEach(() => jest.clearAllMocks());

  test('plays immediately if no other article is interrupted', () => {
    listen();
    setPlayingTrack('tts_a');
    listen();
    setPlayingTrack('tts_b');
    useVoicePlaylistStore.setState({ articles: [{ entry_id: 'a' } as never] });
    listen();
    expect(mockStartPlay).toHaveBeenCalledTimes(3);
    expect(confirm).not.toHaveBeenCalled();
  });

  test('asks first while another article is playing, and plays if the dialog is dismissed', () => {
    setPlayingTrack('tts_b');
    useVoicePlaylistStore.setState({ articles: [] });
    listen();
    expect(mockStartPlay).not.toHaveBeenCalled();
    const [{ onCancel, onConfirm }] = confirm.mock.lastCall;
    onConfirm();
    expect(mockAddToQueue).toHaveBeenCalledWith(article);
    onCancel();
    expect(mockStartPlay).toHaveBeenCalledWith(article);
  });
});
