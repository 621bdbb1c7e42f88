import type { ChannelCategory } from '@/services/api/types/channels';
import { SubscriptionChannelCategory as Category } from '@/services/api/types/enums';

import { hash } from '../random';
import type { Channel } from './records';
import { SUBJECTS } from './subjects';
import type { World } from './world';

const PODCAST = 3;

/** Subcategories of a subject, each with the subjects whose channels it lists. */
const THEMES: Record<string, [name: string, subjects: string[]][]> = {
  ai: [
    ['大模型', ['ai', 'science']],
    ['智能工具', ['ai', 'tech']],
    ['行业落地', ['ai', 'business', 'education']],
    ['安全与伦理', ['ai', 'culture']],
  ],
  tech: [
    ['新机评测', ['tech', 'life']],
    ['开源', ['tech', 'ai']],
  ],
  health: [
    ['睡眠', ['health', 'life']],
    ['运动康复', ['health', 'sports']],
  ],
};

const themesOf = (subjectId: string, category: Category) =>
  (THEMES[subjectId] ?? []).map(([name, subjects], index) => ({
    category: category * 100 + index + 1,
    name,
    subjects,
  }));

export const SUBJECT_CATEGORIES: ChannelCategory[] = SUBJECTS.map(
  ({ id, category, name, icon }) => ({ category, name, icon }),
);

/** All categories of the discover tab, the featured channels first. */
export const CATEGORIES: ChannelCategory[] = [
  { category: Category.Recommend, name: '精选', icon: '✨' },
  { category: Category.Domestic, name: '中文', icon: '✍️' },
  ...SUBJECTS.map(({ id, category, name, icon }) => ({
    category,
    name,
    icon,
    sub_category: themesOf(id, category).map((theme) => ({
      category: theme.category,
      name: theme.name,
    })),
  })),
  { category: Category.Oversea, name: '海外', icon: '✈️' },
  { category: Category.Podcast, name: '播客', icon: '☎️' },
];

/** Returns a function that checks whether the category lists a channel. */
export function listedIn(world: World, category: number): (channel: Channel) => boolean {
  const sourceOf = ({ sourceIds }: Channel) => world.sources.get(sourceIds[0] ?? '');
  if (category === Category.Recommend) return () => true;
  if (category === Category.Domestic) return (channel) => sourceOf(channel)?.foreign === false;
  if (category === Category.Oversea) return (channel) => sourceOf(channel)?.foreign === true;
  if (category === Category.Podcast) {
    return (channel) => sourceOf(channel)?.info_source_type === PODCAST;
  }
  const theme = SUBJECTS.flatMap((subject) => themesOf(subject.id, subject.category)).find(
    (candidate) => candidate.category === category,
  );
  if (!theme) return (channel) => sourceOf(channel)?.subject.category === category;
  return (channel) =>
    theme.subjects.includes(sourceOf(channel)?.subject.id ?? '') &&
    hash(theme.name + channel.channel_id) % 3 > 0;
}
