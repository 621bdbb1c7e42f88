import { EntryType } from '@/ui/enums';

import type { Random } from '../random';
import type { Article, Source } from './records';
import type { Story } from './stories/story';
import type { Subject } from './subjects';

const LEADS = [
  '深度｜',
  '观察：',
  '特写｜',
  '一线手记：',
  '长文｜',
  '问答：',
  '记者调查：',
  '周末读：',
];
const ENGLISH_LEADS = ['', 'The long read: ', 'Explained: ', 'Field notes: '];

export const fill = (text: string, values: Record<string, string>) =>
  text.replace(/\{(\w+)\}/g, (slot, name: string) => values[name] ?? slot);

function chooseValues(random: Random, { slots }: Story): Record<string, string> {
  return Object.fromEntries(
    Object.entries(slots).map(([name, slot]) => {
      if (typeof slot !== 'string') return [name, random.pick(slot)];
      const [from = 0, to = 0] = slot.split('-').map(Number);
      return [name, String(random.int(from, to))];
    }),
  );
}

const pointAt = (story: Story, index: number) => story.points[index] ?? ['', ''];

/** A title that no other article has, if the story's own words give one, else with a lead before it. */
function chooseTitle(
  random: Random,
  source: Source,
  story: Story,
  point: number,
  taken: Set<string>,
) {
  const { english } = story;
  for (let attempt = 0; ; attempt++) {
    const values = chooseValues(random, story);
    const chinese = fill(pointAt(story, point)[0], values);
    let title = source.foreign && english ? (english[point]?.[0] ?? '') : chinese;
    if (source.foreign) title = `${ENGLISH_LEADS[attempt] ?? `No. ${attempt}: `}${title}`;
    else if (source.info_source_type === 3) title = `Vol.${random.int(12, 240)} ${title}`;
    else if (attempt > 3) title = `${random.pick(LEADS)}${title}`;
    if (taken.has(title) && attempt < 40) continue;
    taken.add(title);
    return { values, title, translatedTitle: source.foreign ? chinese : '' };
  }
}

export function writeArticle(
  random: Random,
  id: string,
  source: Source,
  time: number,
  taken: Set<string>,
): Article {
  const { subject, foreign } = source;
  const stories = foreign ? subject.stories.filter((story) => story.english) : subject.stories;
  const story = random.pick(stories);
  const points = random.sample([0, 1, 2, 3, 4, 5], random.int(4, 6));
  const chosen = chooseTitle(random, source, story, points[0] ?? 0, taken);
  const texts = points.map((point) => fill(pointAt(story, point)[1], chosen.values));
  return {
    ...chosen,
    id,
    type: EntryType.Web,
    subject,
    story,
    source,
    abstract: texts[0] ?? '',
    viewpoints: texts.slice(1, 4),
    points,
    time,
    playTime: random.int(70, 420) * 1000,
    hasCover: random.chance(0.86),
    topicId: '',
    gathered: [],
  };
}

/** The article that sums up all that was gathered on a story. */
export function writeSummary(
  random: Random,
  id: string,
  subject: Subject,
  story: Story,
  gathered: Article[],
): Article {
  const values = chooseValues(random, story);
  const points = [0, 1, 2, 3, 4, 5];
  const texts = points.map((point) => fill(pointAt(story, point)[1], values));
  return {
    id,
    type: EntryType.Multi,
    subject,
    story,
    values,
    title: `${story.name}：${story.hook}`,
    translatedTitle: '',
    abstract: `${texts[0]}${texts[1]}`,
    viewpoints: texts.slice(2),
    points,
    time: gathered[0]?.time ?? 0,
    playTime: random.int(240, 600) * 1000,
    hasCover: true,
    topicId: '',
    gathered,
  };
}
