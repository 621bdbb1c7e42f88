import type { ChannelCategory } from '@/services/api/types/channels';
import { SubscriptionChannelCategory as Category } from '@/services/api/types/enums';

import { hash } from '../random';

import type { Channel } from './records';
import { SUBJECTS } from './subjects';
import type { World } from './world';

const PODCAST = 3;

/** Subcategories of a subject, each with the subjects of the channels that it lists. */
const SUBCATEGORIES: Record<string, [name: string, subjects: string[]][]> = {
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

const subcategoriesOf = (subjectId: string, category: Category) =>
  (SUBCATEGORIES[subjectId] ?? []).map(([name, subjects], index) => ({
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
    sub_category: subcategoriesOf(id, category).map((subcategory) => ({
      category: subcategory.category,
      name: subcategory.name,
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
  const subcategory = SUBJECTS.flatMap((subject) =>
    subcategoriesOf(subject.id, subject.category),
  ).find((candidate) => candidate.category === category);
  if (!subcategory) return (channel) => sourceOf(channel)?.subject.category === category;
  return (channel) =>
    subcategory.subjects.includes(sourceOf(channel)?.subject.id ?? '') &&
    hash(subcategory.name + channel.channel_id) % 3 > 0;
}
