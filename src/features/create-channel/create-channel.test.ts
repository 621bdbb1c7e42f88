import { act, renderHook } from '@testing-library/react-native';

import { editStoredChannel, useCreateChannelStore } from '@/components/channel/channel-draft';
import { createDefaultGroup } from '@/components/channel/filter-groups';
import { getThemeData } from '@/services/api/channels';
import { type InfoSource, SubscriptionChannelStatus } from '@/services/api/types/channels';

import { draftToChannel } from './draft-to-channel';
import { addCondition, addGroup, filledGroups, removeCondition } from './filter-edits';
import { searchRows } from './source-rows';
import { useAutoGenerateChannel } from './use-auto-generate-channel';

jest.mock('@/services/api/channels', () => ({ getThemeData: jest.fn() }));

const source = (id: string, info_source_name = id): InfoSource => ({
  info_source_id: id,
  info_source_name,
  info_source_type: 2,
});
const draft = () => useCreateChannelStore.getState();

beforeEach(() => {
  draft().clearAll();
  draft().beginNewChannel();
});

test('loads an existing channel into the draft, with its filter even if the first group is empty', () => {
  draft().setChannelDesc('别的频道的话');
  const condition = { id: 'c', field: 'title', operator: 'include', value: '潮' };
  editStoredChannel(
    {
      channel_id: '7',
      name: '潮汐',
      surface_url: 'https://pictures.example/7.png',
      subscribe_status: 2,
      info_sources: [{ ...source('a'), can_cancel: false, info_source_statics: { read_cnt: 9 } }],
      condition_groups: JSON.stringify([
        { id: 'empty', conditions: [] },
        { id: 'full', conditions: [condition] },
      ]),
    },
    '#aabbcc',
  );
  expect(draft()).toMatchObject({
    channelId: '7',
    channelDesc: '',
    privateSubscribe: true,
    contentFilter: true,
    filterConditions: [{ id: 'full', conditions: [condition] }],
    avatarConfig: { color: '#aabbcc', imageUrl: 'https://pictures.example/7.png', emoji: '' },
    selectedSources: [{ can_cancel: false, info_source_statics: { read_cnt: 0 } }],
  });

  // The form doesn't show the creator's subscription settings, so an edit must not send them.
  const save = { channelId: '7', status: SubscriptionChannelStatus.Private, user: null };
  const edited = draftToChannel(draft(), { ...save, isEdit: true });
  expect(edited).toMatchObject({ channel_id: '7', name: '潮汐' });
  expect(Object.keys(edited)).not.toContain('subscribe_status');
  expect(Object.keys(edited)).not.toContain('is_attention');

  draft().beginNewChannel();
  expect(draft()).toMatchObject({ channelId: '', channelName: '', selectedSources: [] });
  draft().setChannelName('新的');
  draft().beginNewChannel();
  expect(draft().channelName).toBe('新的');
});

test('names a new channel after its sources until the user enters a name', () => {
  jest.mocked(getThemeData).mockResolvedValue({ colors: [] });
  renderHook(() => useAutoGenerateChannel(true));
  act(() => draft().setSources([source('a', '茶话会'), source('b', '')]));
  expect(draft().channelName).toBe('茶话会等 2 个信源');
  act(() => draft().removeSource('a'));
  expect(draft().channelName).toBe('信源等 1 个信源');
  act(() => draft().setHasManuallyEditedName(true));
  act(() => draft().addSources([source('b'), source('c')]));
  expect(draft().selectedSources).toHaveLength(2);
  expect(draft().channelName).toBe('信源等 1 个信源');

  act(() => editStoredChannel({ channel_id: '7', name: '潮汐', info_sources: [source('a')] }, ''));
  act(() => draft().addSources([source('d')]));
  expect(draft()).toMatchObject({ channelName: '潮汐', avatarConfig: { emoji: '' } });
});

test.each([
  ['nothing has changed', () => {}, '#eee'],
  ['the user has chosen an avatar', () => draft().setAvatarConfig({ text: '潮' }), ''],
  ['the sources have been removed', () => draft().setSources([]), ''],
  ['the screen has closed', (leave: () => void) => leave(), ''],
])('the avatar’s colour loads when %s', async (_when, meanwhile, color) => {
  let resolveTheme = (_colors: Awaited<ReturnType<typeof getThemeData>>) => {};
  jest.mocked(getThemeData).mockReturnValue(new Promise((resolve) => (resolveTheme = resolve)));
  const { unmount } = renderHook(() => useAutoGenerateChannel(true));
  act(() => draft().setSources([source('a')]));
  act(() => meanwhile(unmount));
  await act(async () => resolveTheme({ colors: [{ high_lightness_rgb: '#eee' }] }));
  expect(draft().avatarConfig.color).toBe(color);
  expect(draft().avatarConfig.emoji !== '').toBe(color !== '');
});

test('limits groups and conditions, and removes blank conditions on save', () => {
  const start = createDefaultGroup();
  const { id } = start;
  let groups = [start];
  for (let step = 0; step < 40; step++) groups = addCondition(addGroup(groups), id);
  expect(groups).toHaveLength(30);
  expect(groups[0]?.conditions).toHaveLength(5);
  expect(
    removeCondition(groups, groups[1]?.id ?? '', groups[1]?.conditions[0]?.id ?? ''),
  ).toHaveLength(29);

  const [first, second] = groups[0]?.conditions ?? [];
  Object.assign(first ?? {}, { value: ' 潮 ' });
  Object.assign(second ?? {}, { value: '  ' });
  expect(filledGroups(groups)).toEqual([{ id, conditions: [{ ...first }] }]);
});

test('a search shows four sources of each kind, and ten more when expanded', () => {
  const wechat = { info_sources: Array.from({ length: 9 }, (_, index) => source(`${index}`)) };
  const kinds = (extraRows: { wechat?: number }) =>
    searchRows({ wechat, rss: { info_sources: [] } }, extraRows).map(({ kind }) => kind[0]);
  expect(kinds({}).join('')).toBe('tssssm');
  expect(kinds({ wechat: 10 }).join('')).toBe('tsssssssss');
});
