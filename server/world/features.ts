import { readdirSync } from 'node:fs';
import { join } from 'node:path';

import { type Chapter, readChapters, readTextFile } from './document';
import { readFields } from './stories';

/** A fully written article from the folder "features". */
export interface Feature {
  title: string;
  translatedTitle: string;
  /** The name of the article's story. */
  topic: string;
  quote: string;
  figure: [value: string, meaning: string];
  /** A suggestion for the user. */
  thought: string;
  abstract: string;
  viewpoints: string[];
  isPdf: boolean;
  isForeign: boolean;
  isShort: boolean;
  /** If set, the app shows a rewritten text instead of key points: as plain text or a web page. */
  rewritten: '' | 'text' | 'html';
  chapters: Chapter[];
}

function readFeature(file: string): Feature {
  const [head = '', body = ''] = readTextFile(`features/${file}`).split('\n---\n');
  const { all, first, figure } = readFields(head);
  return {
    title: first('title'),
    translatedTitle: first('translated'),
    topic: first('topic'),
    quote: first('quote'),
    figure,
    thought: first('thought'),
    abstract: first('abstract'),
    viewpoints: all('viewpoint'),
    isPdf: first('type') === 'pdf',
    isForeign: first('language') === 'english',
    isShort: first('short') === 'yes',
    rewritten: first('rewritten') as Feature['rewritten'],
    chapters: readChapters(body),
  };
}

export const readFeatures = () => readdirSync(join(__dirname, 'features')).sort().map(readFeature);
