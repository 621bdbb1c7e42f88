import { readdirSync } from 'node:fs';
import { join } from 'node:path';

import { type Chapter, marked, readChapters, readTextFile } from './document';

/** An article written out in full, in a file of the folder "features". */
export interface Feature {
  title: string;
  translatedTitle: string;
  /** The name of the story that it belongs to. */
  topic: string;
  quote: string;
  figure: [value: string, meaning: string];
  abstract: string;
  viewpoints: string[];
  isPdf: boolean;
  isForeign: boolean;
  isShort: boolean;
  /** Told anew in another style: as text, or as a page. */
  rewritten: '' | 'text' | 'html';
  chapters: Chapter[];
}

function readFeature(file: string): Feature {
  const [head = '', body = ''] = readTextFile(`features/${file}`).split('\n---\n');
  const fields = head.split('\n').map((line) => line.split(/: (.*)/));
  const all = (name: string) =>
    fields.flatMap(([field, value = '']) => (field === name ? marked(value) : []));
  const one = (name: string) => all(name)[0] ?? '';
  const [value = '', meaning = ''] = one('figure').split('｜');
  return {
    title: one('title'),
    translatedTitle: one('translated'),
    topic: one('topic'),
    quote: one('quote'),
    figure: [value, meaning],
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
