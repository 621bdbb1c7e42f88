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
  /** The app shows the article's text in another style, as plain text or as a web page. */
  rewritten: '' | 'text' | 'html';
  chapters: Chapter[];
}

function readFeature(file: string): Feature {
  const [head = '', body = ''] = readTextFile(`features/${file}`).split('\n---\n');
  const { all, one, figure } = readFields(head);
  return {
    title: one('title'),
    translatedTitle: one('translated'),
    topic: one('topic'),
    quote: one('quote'),
    figure,
    thought: one('thought'),
    abstract: one('abstract'),
    viewpoints: all('viewpoint'),
    isPdf: one('type') === 'pdf',
    isForeign: one('language') === 'english',
    isShort: one('short') === 'yes',
    rewritten: one('rewritten') as Feature['rewritten'],
    chapters: readChapters(body),
  };
}

export const readFeatures = () => readdirSync(join(__dirname, 'features')).sort().map(readFeature);
