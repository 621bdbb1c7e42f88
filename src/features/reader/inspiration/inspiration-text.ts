import { createLineBreakReader } from '../body/line-breaks';

/** Lets a line break beside bold words, which Chinese text has no blanks around. */
const markBreaks = (text: string) => text.replaceAll('**', '\u200b**\u200b');

/** Reads a text of the server that arrives in pieces. */
export function createTextReader() {
  const lineBreaks = createLineBreakReader();
  return (piece: string, isLast: boolean) => markBreaks(lineBreaks.take(piece, isLast));
}

export const readText = (text = '') => createTextReader()(text, true);

export interface TextRun {
  text: string;
  bold: boolean;
}

const AFTER_OPENING = /([（【《「『“‘([])\u200b\*\*\u200b/g;
const BEFORE_CLOSING = /\u200b\*\*\u200b(?=[，。、；：！？）】》」』”’…,.;:!?)\]])/g;

/** Cuts a text at its `**` pairs. One whose end isn't there yet stays as it is. */
export function cutBoldRuns(text: string): TextRun[] {
  return (
    text
      // No line may end or begin with the wrong half of a pair, or begin with a comma.
      .replace(AFTER_OPENING, '$1**')
      .replace(BEFORE_CLOSING, '**')
      .split(/\*\*(.+?)\*\*/g)
      .map((part, index) => ({ text: part, bold: index % 2 === 1 }))
      .filter((run) => run.text)
  );
}
