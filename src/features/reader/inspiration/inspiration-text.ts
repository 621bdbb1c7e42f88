import { createLineBreakDecoder } from '@/features/reader/body/line-breaks';

/** Adds zero-width spaces, so that lines can break before and after bold text. */
const addBreakOpportunities = (text: string) => text.replaceAll('**', '\u200b**\u200b');

/**
 * Returns a function that converts text from the server, which arrives in chunks: it adds line
 * breaks and zero-width spaces.
 */
export function createTextDecoder() {
  const lineBreaks = createLineBreakDecoder();
  return (piece: string, isLast: boolean) =>
    addBreakOpportunities(lineBreaks.decode(piece, isLast));
}

export const decodeText = (text = '') => createTextDecoder()(text, true);

export interface TextRun {
  text: string;
  bold: boolean;
}

const AFTER_OPENING = /([（【《「『“‘([])\u200b\*\*\u200b/g;
const BEFORE_CLOSING = /\u200b\*\*\u200b(?=[，。、；：！？）】》」』”’…,.;:!?)\]])/g;

/** Splits a text into plain and bold runs. A `**` that isn't closed yet stays in the text. */
export function splitBoldRuns(text: string): TextRun[] {
  return (
    text
      // Removes the zero-width spaces beside brackets and punctuation, where no line may break.
      .replace(AFTER_OPENING, '$1**')
      .replace(BEFORE_CLOSING, '**')
      .split(/\*\*(.+?)\*\*/g)
      .map((part, index) => ({ text: part, bold: index % 2 === 1 }))
      .filter((run) => run.text)
  );
}
