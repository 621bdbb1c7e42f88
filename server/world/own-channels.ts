import { themeColor } from '../pictures/color';

import type { Account } from './accounts';
import { avatar } from './content';
import type { Channel } from './records';
import type { World } from './world';

const DAY = 86_400;

interface OwnChannel {
  name: string;
  description: string;
  /** Ids of the subjects whose sources the channel contains. */
  subjects: string[];
  filter: unknown[];
}

const condition = (id: string, field: string, operator: string, value: string) => ({
  id,
  field,
  operator,
  value,
});

/** The ready account's own channels. Their filters match some, many and none of the articles. */
const CHANNELS: OwnChannel[] = [
  {
    name: 'AI 晨读',
    description: '早上十分钟，只看模型和芯片',
    subjects: ['ai', 'tech'],
    filter: [
      { id: 'm4k2x9a', conditions: [condition('c1b7q0z', 'title', 'include', '模型')] },
      {
        id: 'p8s3d1f',
        conditions: [
          condition('r5t6y2u', 'content', 'include', '电'),
          condition('w3e4r7t', 'title', 'exclude', '手机'),
        ],
      },
    ],
  },
  {
    name: '周末厨房',
    description: '留到周六慢慢做的菜',
    subjects: ['food'],
    filter: [{ conditions: [{ field: 2, operator: 1, value: '发酵' }] }],
  },
  {
    name: '极光预报',
    description: '等一场看得见的极光',
    subjects: ['science', 'travel'],
    filter: [{ id: 'n6b5v4c', conditions: [condition('z2x3c4v', 'title', 'include', '极光')] }],
  },
];

export function makeOwnChannels(world: World, account: Account): Channel[] {
  return CHANNELS.map(({ name, description, subjects, filter }, index) => {
    const id = world.newId();
    const sources = [...world.sources.values()].filter(({ subject }) =>
      subjects.includes(subject.id),
    );
    const channel: Channel = {
      channel_id: id,
      name,
      description,
      surface_url: avatar(id, name),
      surface_theme_color: themeColor(id),
      theme_color: themeColor(id),
      sourceIds: sources.map((source) => source.info_source_id),
      subscribe_user_count: 1,
      channel_level: 2,
      status: 2,
      is_resource_filter: true,
      is_nlp: true,
      condition_groups: JSON.stringify(filter),
      creator_id: account.uid,
      creator_info: {
        user_id: account.uid,
        user_nickname: account.name,
        user_avatar: account.icon,
      },
      create_time: world.seconds() - (20 + index * 31) * DAY,
    };
    world.channels.set(id, channel);
    return channel;
  });
}
