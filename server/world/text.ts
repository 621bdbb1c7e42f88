import type { Article } from './records';
import { fill } from './write-article';

export interface Passage {
  heading: string;
  text: string;
}

export const plain = (text: string) => text.replace(/<\/?hl>/g, '');

const ENGLISH_CLOSE =
  'None of this is settled. The people we spoke to agree on one thing: the small, patient steps are the ones that last.';

/** What the article's own page says, part by part. */
export function passagesOf({ story, points, values, source }: Article): Passage[] {
  const told = source?.foreign ? (story.english ?? []) : story.points;
  const passages = points.flatMap((point) => {
    const [heading, text] = told[point] ?? [];
    return heading && text
      ? [{ heading: fill(heading, values), text: plain(fill(text, values)) }]
      : [];
  });
  const [value, meaning] = story.figure;
  const close = source?.foreign
    ? { heading: 'What comes next', text: ENGLISH_CLOSE }
    : {
        heading: '写在最后',
        text: `${value}，这是${meaning}。一位长期关注此事的受访者说：“${story.quote}”`,
      };
  return [...passages, close];
}

/** A longer summary than the abstract; highlights are marked. */
export function descriptionOf({ story, points, values }: Article): string {
  return points
    .slice(0, 3)
    .map((point) => fill(story.points[point]?.[1] ?? '', values))
    .join('');
}
