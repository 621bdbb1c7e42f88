import { readSharedList } from './shared-list';

const channel = (channel_id: string, has_subscribed?: boolean) => ({ channel_id, has_subscribed });

test('a shared list has no duplicates and finds the channels that the user is not subscribed to', () => {
  const list = readSharedList([
    { subscription_channel: channel('all') },
    { subscription_group: { group_id: 'attention', channels: [channel('x')] } },
    { subscription_channel: channel('1', true) },
    { subscription_channel: channel('1', true) },
    { subscription_group: { group_id: 'g', channels: [channel('2'), channel('3', true)] } },
    { subscription_group: { group_id: 'empty' } },
    { subscription_channel: channel('2') },
    {},
  ]);
  expect(list.entries.map(({ id }) => id)).toEqual([
    'channel:1',
    'group:g',
    'group:empty',
    'channel:2',
  ]);
  expect(list).toMatchObject({ groupCount: 2, channelCount: 4 });
  expect(list.unsubscribedChannels.map(({ channel_id }) => channel_id)).toEqual(['2']);
});
