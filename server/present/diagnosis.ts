import type { Reader } from '../world/reader';
import type { Channel } from '../world/records';
import type { World } from '../world/world';

import { channelRecord } from './channel';

const DAY = 86_400;
const DORMANT = 3;

const prompt = (reason_code: number, prompt_title: string, prompt_message: string) => ({
  should_prompt: true,
  reason_code,
  prompt_title,
  prompt_message,
});

/** Finds a reason why a channel lacks new articles. Without one, `should_prompt` is false. */
export function diagnose(world: World, reader: Reader, channel: Channel) {
  const record = channelRecord(world, reader, channel);
  const unfilteredCount = record.pre_filter_last_7_count ?? 0;
  if (channel.channel_level === DORMANT) {
    return prompt(
      1,
      '频道已休眠',
      '这个频道很久没有人阅读，已暂停更新。激活后会继续为你获取新文章。',
    );
  }
  if (channel.activatedAt && channel.activatedAt > world.seconds() - DAY) {
    return prompt(
      8,
      '正在恢复更新',
      '频道刚刚激活，新文章会在一天内陆续到达，此前错过的无法补充。',
    );
  }
  if (unfilteredCount === 0) {
    return prompt(
      2,
      '信源近期没有更新',
      '这个频道的信源最近没有发布新内容，一有更新小芯会立刻为你获取。',
    );
  }
  if (record.last_7_article_count === 0) {
    return prompt(
      5,
      '筛选条件较严',
      `近 7 天有 ${unfilteredCount} 条更新，但没有一条符合筛选条件，可以试试放宽关键词。`,
    );
  }
  return { should_prompt: false, reason_code: 0 };
}
