import type { UserSubscribe } from '@/services/api/types/subscriptions';

import { buildStripEntries, classifyPageSwitch, type GroupExpandState } from './strip-entries';

const channel = (channel_id: string, has_updated = false) => ({ channel_id, has_updated });
const group = (...channels: ReturnType<typeof channel>[]): UserSubscribe => ({
  subscription_group: { group_id: 'g', channels },
});
const rows = [
  { subscription_channel: channel('all') },
  group(channel('a'), channel('b', true), channel('c')),
  { subscription_channel: channel('d') },
];
const keys = (list: UserSubscribe[], state?: GroupExpandState) =>
  buildStripEntries(list, state ? { g: state } : {}).map(({ key }) => key);

test.each<[GroupExpandState, string[]]>([
  ['collapsed', []],
  ['expanded', ['child-g-b', 'expand-g']],
  ['fully-expanded', ['child-g-b', 'child-g-a', 'child-g-c']],
])('members of a group that is %s', (state, members) => {
  expect(keys(rows, state)).toEqual(['ch-all', 'group-g', ...members, 'ch-d']);
});

test('an opened member stays visible in its expanded group without new articles', () => {
  const entries = buildStripEntries(rows, { g: 'expanded' }, new Set(['child-g-c']));
  expect(entries.map(({ key }) => key)).toEqual([
    'ch-all',
    'group-g',
    'child-g-b',
    'child-g-c',
    'expand-g',
    'ch-d',
  ]);
});

test('an expanded group shows at least one member, and a button only if there are more', () => {
  expect(keys([group(channel('a'), channel('b'))], 'expanded')).toEqual([
    'group-g',
    'child-g-a',
    'expand-g',
  ]);
  expect(keys([group(channel('a', true))], 'expanded')).toEqual(['group-g', 'child-g-a']);
  expect(keys([group(), {}], 'expanded')).toEqual(['group-g']);
});

test('reports a page switch once, as a tap or a swipe', () => {
  const at = (position: number, reportedIndex: number, pendingTapIndex: number | null = null) =>
    classifyPageSwitch({ position, reportedIndex, pendingTapIndex });
  expect([at(2, 2, 2), at(3, 2, 3), at(3, 2), at(3, 2, 5)]).toEqual([
    undefined,
    'tap',
    'swipe',
    'swipe',
  ]);
});
