import { hash } from '../random';
import {
  type Chapter,
  numbered,
  type Paragraph,
  paragraph,
  readChapters,
  readTextFile,
} from './document';
import type { Article } from './records';
import { tell } from './write-article';

const ENGLISH_CLOSE =
  'None of this is settled. The people we spoke to agree on one thing: the small, patient steps are the ones that last.';

const backgrounds = new Map<string, Map<string, Chapter[]>>();

/** What the articles on a story have in common: the chapters that theirs are set in. */
function backgroundOf({ subject, story }: Article): Chapter[] {
  let ofSubject = backgrounds.get(subject.id);
  if (!ofSubject) {
    const stories = readTextFile(`backgrounds/${subject.id}.txt`).split(/^# /m).slice(1);
    ofSubject = new Map(
      stories.map((text) => {
        const [name = '', body = ''] = text.split(/\n([^]*)/);
        return [name, readChapters(body)];
      }),
    );
    backgrounds.set(subject.id, ofSubject);
  }
  return ofSubject.get(story.name) ?? [];
}

/** The paragraphs on the article's own points, in its own language. */
const ownParagraphs = ({ story, points, values, source }: Article): Paragraph[] =>
  points.map((point) => {
    const [gist, summary] = tell(story, point, values);
    const [heading, text] = (source?.foreign && story.english?.[point]) || [gist, summary];
    return paragraph({ point, heading, gist, summary, text });
  });

function write(article: Article): Chapter[] {
  if (article.feature) return article.feature.chapters;
  const [first, ...others] = ownParagraphs(article);
  if (!first) return [];
  if (isShort(article)) return [{ heading: first.gist, paragraphs: [first] }];
  if (article.source?.foreign) {
    const close = paragraph({
      text: ENGLISH_CLOSE,
      summary: '受访者都认为，<hl>慢而稳的改变最长久</hl>。',
    });
    return [
      { heading: 'The story', paragraphs: [first, ...others.slice(0, 2)] },
      { heading: 'What comes next', paragraphs: [...others.slice(2), close] },
    ];
  }
  const pictures = article.hasCover
    ? [first.gist, ...others.slice(0, 2).map(({ gist }) => gist)]
    : [];
  const illustrated = { ...first, pictures: pictures.slice(0, hash(article.id) % 4) };
  const chapters = backgroundOf(article);
  const last = chapters.length - 1;
  return chapters.map(({ heading, paragraphs }, index) => {
    if (index === 0) return { heading, paragraphs: [illustrated, ...paragraphs] };
    const own = others.filter((_, place) => place % last === index - 1);
    // The article ends with what the story leaves behind.
    return {
      heading,
      paragraphs: index === last ? [...own, ...paragraphs] : [...paragraphs, ...own],
    };
  });
}

const written = new WeakMap<Article, Chapter[]>();

/** The article itself: what its page shows, and what everything that is made of it goes by. */
export function chaptersOf(article: Article): Chapter[] {
  const chapters = written.get(article) ?? numbered(write(article));
  written.set(article, chapters);
  return chapters;
}

/** Whether an article is too short to be made into anything. */
export const isShort = (article: Article) =>
  article.feature?.isShort ?? (article.gathered.length === 0 && hash(article.id) % 31 === 0);

/** The sentence and the figure that an article is remembered for. */
export const highlightsOf = ({ feature, story }: Article) => feature ?? story;
