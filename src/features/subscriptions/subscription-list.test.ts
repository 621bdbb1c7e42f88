import { collectAllChannels, toItems } from '@/components/channel/subscription-items';
import type { UserSubscribe } from '@/services/api/types/subscriptions';

import { formatUpdateTime } from './format-update-time';
import { isInitiallyExpanded, NO_FILTER, toListRequest, visibleEntries } from './subscription-list';

const channel = (channel_id: string, more = {}) => ({ channel_id, ...more });
const rows: UserSubscribe[] = [
  { subscription_channel: channel('all', { is_uniq: true }) },
  { subscription_group: { group_id: 'attention', channels: [channel('a')] } },
  {},
  {
    create_time: 7,
    subscription_group: {
      group_id: 'g',
      channels: [channel('a', { is_attention: true }), channel('b'), channel('')],
    },
  },
  { subscription_group: { group_id: 'empty' } },
  { create_time: 9, subscription_channel: channel('c') },
];
const entries = visibleEntries(rows);
const [group, empty] = entries.map((entry) => entry.subscription_group!);

test("removes the server's summary entries, and includes channels in groups", () => {
  expect(entries).toEqual(rows.slice(3));
  expect(collectAllChannels(entries).map(({ channel_id }) => channel_id)).toEqual(['a', 'b', 'c']);
});

test("lists the channels of an expanded group below it, with the group's time", () => {
  const items = toItems(entries, () => true);
  expect(items.map(({ id }) => id)).toEqual([
    'group:g',
    'group:g:a',
    'group:g:b',
    'group:g:',
    'group:empty',
    'channel:c',
  ]);
  expect(items[1]).toMatchObject({ createTime: 7, isLast: false });
  expect(toItems(entries, () => false)).toHaveLength(3);
});

test('groups start expanded in multi-select mode, or if they contain a match', () => {
  const filter = { attention: true };
  expect(isInitiallyExpanded(empty!, { isEditing: true, filter: NO_FILTER })).toBe(true);
  expect(isInitiallyExpanded(group!, { isEditing: false, filter })).toBe(true);
  expect(isInitiallyExpanded(empty!, { isEditing: false, filter })).toBe(false);
  expect(isInitiallyExpanded(group!, { isEditing: false, filter: NO_FILTER })).toBe(false);
});

test("doesn't send flags that are off", () => {
  expect(toListRequest(2, NO_FILTER)).toEqual({ sort_type: 2 });
  expect(toListRequest(3, { attention: true, grouping: 'ungrouped' })).toEqual({
    sort_type: 3,
    is_attention: true,
    ungrouped: true,
  });
});

test.each([
  [30, '0 分钟前 更新'],
  [3599, '59 分钟前 更新'],
  [3600, '1 小时前 更新'],
  [86_340, '23 小时前 更新'],
  [169_200, '1 天前 更新'],
  [172_800, '2 天前 更新'],
])('%i seconds ago is "%s"', (age, text) => {
  const now = 1_750_000_000;
  jest.spyOn(Date, 'now').mockReturnValue(now * 1000);
  expect(formatUpdateTime(now - age)).toBe(text);
  expect(formatUpdateTime(0)).toBe('');
});
