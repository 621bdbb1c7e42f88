import { EntryType } from '@/services/api/types/enums';

import { hash, type Random } from '../random';
import type { Article, Source } from './records';
import type { Point, Story } from './stories/story';
import type { Subject } from './subjects';

const PODCAST = 3;
const POINTS = [0, 1, 2, 3, 4, 5];
/** The columns under which a source tells what another has told in the same words. */
const COLUMNS = ['深度', '观察', '特写', '手记', '长文', '对话', '调查', '周末'];

const fill = (text: string, values: Record<string, string>) =>
  text.replace(/\{(\w+)\}/g, (slot, name: string) => values[name] ?? slot);

/** A word for each slot; every point has a number of its own, so that no two claims share one. */
function chooseValues(random: Random, { slots }: Story): Record<string, string> {
  return Object.fromEntries(
    Object.entries(slots).flatMap(([name, slot]) => {
      if (typeof slot !== 'string') return [[name, random.pick(slot)]];
      const [from = 0, to = 0] = slot.split('-').map(Number);
      return POINTS.map((point) => [`${name}${point}`, String(random.int(from, to))]);
    }),
  );
}

/** A point with the words of one article in it. */
export function tell({ points }: Story, index: number, values: Record<string, string>): Point {
  const [title, text] = points[index] ?? ['', ''];
  const own = { ...values, n: values[`n${index}`] ?? '' };
  return [fill(title, own), fill(text, own)];
}

/** A title that no other article has: by the story's changing words, else by the source's column. */
function chooseTitle(
  random: Random,
  source: Source,
  story: Story,
  point: number,
  taken: Set<string>,
) {
  const ownColumn = hash(source.info_source_name);
  for (let attempt = 0; ; attempt++) {
    const values = chooseValues(random, story);
    const [plain] = tell(story, point, values);
    const column = COLUMNS[(ownColumn + attempt) % COLUMNS.length];
    const title = attempt < 5 ? plain : `${column}｜${plain}`;
    if (taken.has(title) && attempt < 40) continue;
    taken.add(title);
    return { values, title };
  }
}

/** Takes the choice that a former field had, so that all that comes after it stays as it was. */
const keepPace = (random: Random) => random.next();

/** Writes for one source, the newest article first. No point comes back before all had their turn. */
export function createWriter(random: Random, source: Source, taken: Set<string>) {
  const { subject, foreign } = source;
  const stories = foreign ? subject.stories.filter((story) => story.english) : subject.stories;
  const plan = random.sample(
    stories.flatMap((story) => POINTS.map((point) => ({ story, point }))),
    stories.length * POINTS.length,
  );
  const isPodcast = source.info_source_type === PODCAST;
  // An episode's number or another language tells these apart already.
  const titles = isPodcast || foreign ? new Set<string>() : taken;
  const latestEpisode = 60 + (hash(source.info_source_name) % 180);
  let written = 0;

  return (id: string, time: number): Article => {
    const { story, point } = plan[written % plan.length] as (typeof plan)[number];
    const others = POINTS.filter((other) => other !== point);
    const points = [point, ...random.sample(others, others.length)];
    const { values, title } = chooseTitle(random, source, story, point, titles);
    const texts = points.map((each) => tell(story, each, values)[1]);
    const ownTitle = isPodcast ? `Vol.${latestEpisode - written} ${title}` : title;
    written += 1;
    keepPace(random);
    return {
      id,
      type: EntryType.Web,
      subject,
      story,
      source,
      values,
      title: (foreign && story.english?.[point]?.[0]) || ownTitle,
      translatedTitle: foreign ? title : '',
      abstract: texts[0] ?? '',
      viewpoints: texts.slice(1, 4),
      points,
      time,
      hasCover: random.chance(0.86),
      topicId: '',
      gathered: [],
    };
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
  const texts = POINTS.map((point) => tell(story, point, values)[1]);
  keepPace(random);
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
    points: POINTS,
    time: gathered[0]?.time ?? 0,
    hasCover: true,
    topicId: '',
    gathered,
  };
}
