import { marked, type Paragraph, paragraph, readChapters, readTextFile } from './document';

/** What one article tells. Nobody else tells the same, so that no list says a thing twice. */
export interface Piece {
  title: string;
  /** The title of an article in English; empty for a Chinese one. */
  english: string;
  /** The summary in Chinese, and as the article itself says it. */
  summary: string;
  text: string;
  quote: string;
  figure: [value: string, meaning: string];
  /** What a reader may do with it. */
  thought: string;
  /** Whom it is about. */
  organizations: string[];
  stock: string;
  points: Paragraph[];
}

/** A running subject that several articles report on. */
export interface Story {
  name: string;
  hook: string;
  /** What all articles on it come to, a sentence each. */
  digest: string[];
  /** The chapters that the Chinese articles on it are set in. */
  background: ReturnType<typeof readChapters>;
  pieces: Piece[];
}

/** Reads the fields that each stand in a line of their own, as "quote: …". */
export function readFields(text: string) {
  const fields = text.split('\n').map((line) => line.split(/: (.*)/));
  const all = (name: string) =>
    fields.flatMap(([field, value = '']) => (field === name ? marked(value) : []));
  const one = (name: string) => all(name)[0] ?? '';
  const [value = '', meaning = ''] = one('figure').split('｜');
  return { all, one, figure: [value, meaning] as [string, string] };
}

/** A point is "- what it is about｜what it says", and in an English article both once more. */
function readPoint(line: string): Paragraph {
  const [gist = '', summary = '', heading = gist, text = summary] = line.split('｜').map(marked);
  return paragraph({ gist, summary, heading, text });
}

function readPiece(text: string): Piece {
  const [title = ''] = text.split('\n', 1);
  const { all, one, figure } = readFields(text);
  const summary = one('text');
  return {
    title,
    english: one('en'),
    summary,
    text: one('en-text') || summary,
    quote: one('quote'),
    figure,
    thought: one('thought'),
    organizations: all('organization'),
    stock: one('stock'),
    points: text
      .split(/\n- /)
      .slice(1)
      .map((point) => readPoint(point.split('\n', 1)[0] ?? '')),
  };
}

/** The parts of a text that each begin with a line behind `sign`. */
const parts = (text: string, sign: string) => `\n${text}`.split(`\n${sign} `).slice(1);

/**
 * The stories of a subject: "#" begins one, "*" an article on it, "-" a point that the article makes;
 * "==" marks what matters.
 */
export function readStories(subject: string): Story[] {
  const backgrounds = new Map(
    parts(readTextFile(`backgrounds/${subject}.txt`), '#').map((text) => {
      const [name = '', body = ''] = text.split(/\n([^]*)/);
      return [name, readChapters(body)];
    }),
  );
  return parts(readTextFile(`stories/${subject}.txt`), '#').map((text) => {
    const [head = '', ...pieces] = text.split('\n* ');
    const [name = ''] = head.split('\n', 1);
    const { all, one } = readFields(head);
    return {
      name,
      hook: one('hook'),
      digest: all('digest'),
      background: backgrounds.get(name) ?? [],
      pieces: pieces.map(readPiece),
    };
  });
}
