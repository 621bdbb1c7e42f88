import {
  toHighlightTags,
  type Paragraph,
  createParagraph,
  readChapters,
  readTextFile,
} from './document';

/** The content of one article from the folder "stories". */
export interface Piece {
  title: string;
  /** The English title, empty for a Chinese article. */
  english: string;
  /** `summary` is in Chinese, `text` in the article's own language. */
  summary: string;
  text: string;
  quote: string;
  figure: [value: string, meaning: string];
  /** A suggestion for the user. */
  thought: string;
  organizations: string[];
  stock: string;
  points: Paragraph[];
}

/** A news story that several articles report on. */
export interface Story {
  name: string;
  hook: string;
  /** The abstract of the story's multi-source article, followed by its points. */
  digest: string[];
  /** Background chapters that the story's Chinese articles share. */
  background: ReturnType<typeof readChapters>;
  pieces: Piece[];
}

/**
 * Reads fields that are written as "name: value", one per line. `first` returns the first value of
 * a field, `all` returns every value.
 */
export function readFields(text: string) {
  const fields = text.split('\n').map((line) => line.split(/: (.*)/));
  const all = (name: string) =>
    fields.flatMap(([field, value = '']) => (field === name ? toHighlightTags(value) : []));
  const first = (name: string) => all(name)[0] ?? '';
  const [value = '', meaning = ''] = first('figure').split('｜');
  return { all, first, figure: [value, meaning] as [string, string] };
}

/** Parses "subject｜text". In English articles, both follow once more in English. */
function readPoint(line: string): Paragraph {
  const [gist = '', summary = '', heading = gist, text = summary] = line
    .split('｜')
    .map(toHighlightTags);
  return createParagraph({ gist, summary, heading, text });
}

function readPiece(text: string): Piece {
  const [title = ''] = text.split('\n', 1);
  const { all, first, figure } = readFields(text);
  const summary = first('text');
  return {
    title,
    english: first('en'),
    summary,
    text: first('en-text') || summary,
    quote: first('quote'),
    figure,
    thought: first('thought'),
    organizations: all('organization'),
    stock: first('stock'),
    points: text
      .split(/\n- /)
      .slice(1)
      .map((point) => readPoint(point.split('\n', 1)[0] ?? '')),
  };
}

/** Splits a text into sections that begin with `sign` at the start of a line. */
const splitSections = (text: string, sign: string) => `\n${text}`.split(`\n${sign} `).slice(1);

/**
 * Parses the stories of a subject: "#" begins a story, "*" an article and "-" one of its points.
 * "==" encloses highlights.
 */
export function readStories(subject: string): Story[] {
  const backgrounds = new Map(
    splitSections(readTextFile(`backgrounds/${subject}.txt`), '#').map((text) => {
      const [name = '', body = ''] = text.split(/\n([^]*)/);
      return [name, readChapters(body)];
    }),
  );
  return splitSections(readTextFile(`stories/${subject}.txt`), '#').map((text) => {
    const [head = '', ...pieces] = text.split('\n* ');
    const [name = ''] = head.split('\n', 1);
    const { all, first } = readFields(head);
    return {
      name,
      hook: first('hook'),
      digest: all('digest'),
      background: backgrounds.get(name) ?? [],
      pieces: pieces.map(readPiece),
    };
  });
}
