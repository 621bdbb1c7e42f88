/** A text without its marks. */
export const plain = (text: string) => text.replace(/<\/?hl>/g, '');

/** Whether an article's title or summary holds a word, given in small letters. */
export const says = (
  {
    title,
    translatedTitle = '',
    abstract,
  }: { title: string; translatedTitle?: string; abstract: string },
  word: string,
) => `${title}\n${translatedTitle}\n${plain(abstract)}`.toLowerCase().includes(word);
