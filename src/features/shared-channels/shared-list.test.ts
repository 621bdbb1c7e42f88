import { toItems } from '@/components/channel/subscription-items';

import { readSharedList } from './shared-list';

const createChannel = (channel_id: string, has_subscribed?: boolean) => ({
  channel_id,
  has_subscribed,
});

test('a shared list has no duplicates and finds the channels that the user is not subscribed to', () => {
  const list = readSharedList([
    { subscription_channel: createChannel('all') },
    { subscription_group: { group_id: 'attention', channels: [createChannel('x')] } },
    { subscription_channel: createChannel('1', true) },
    { subscription_channel: createChannel('1', true) },
    {
      subscription_group: {
        group_id: 'g',
        channels: [createChannel('2'), createChannel('3', true)],
      },
    },
    { subscription_group: { group_id: 'empty' } },
    { subscription_channel: createChannel('2') },
    {},
  ]);
  expect(toItems(list.entries, () => false).map(({ id }) => id)).toEqual([
    'channel:1',
    'group:g',
    'group:empty',
    'channel:2',
  ]);
  expect(list).toMatchObject({ groupCount: 2, channelCount: 4 });
  expect(list.unsubscribedChannels.map(({ channel_id }) => channel_id)).toEqual(['2']);
});
