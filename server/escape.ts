/** Escapes text for HTML and SVG. */
export const escapeMarkup = (text: string) =>
  text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
