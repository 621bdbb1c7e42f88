/** Removes `<hl>` tags. */
export const stripHighlights = (text: string) => text.replace(/<\/?hl>/g, '');

/** Whether an article's title or summary contains a word, given in lower case. */
export const containsWord = (
  {
    title,
    translatedTitle = '',
    abstract,
  }: { title: string; translatedTitle?: string; abstract: string },
  word: string,
) => `${title}\n${translatedTitle}\n${stripHighlights(abstract)}`.toLowerCase().includes(word);
