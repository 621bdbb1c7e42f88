/** A text without its marks. */
export const plain = (text: string) => text.replace(/<\/?hl>/g, '');
