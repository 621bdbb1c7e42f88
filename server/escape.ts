/** A text for inside HTML or SVG. */
export const escapeMarkup = (text: string) =>
  text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
