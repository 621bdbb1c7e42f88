/** Removes `<hl>` tags. */
export const plain = (text: string) => text.replace(/<\/?hl>/g, '');

/** Whether an article's title or summary contains a word, given in lower case. */
export const says = (
  {
    title,
    translatedTitle = '',
    abstract,
  }: { title: string; translatedTitle?: string; abstract: string },
  word: string,
) => `${title}\n${translatedTitle}\n${plain(abstract)}`.toLowerCase().includes(word);
