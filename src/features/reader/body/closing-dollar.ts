/**
 * Whether a dollar sign closes the formula that an earlier one opened. `tex` is the text between
 * them, `next` the text after this one. If not, the earlier dollar belongs to a price or stock
 * ("$5", "$AAPL"), and this one may open a formula.
 */
export function isClosingDollar(tex: string, next = ''): boolean {
  if (/^\s|\s$/.test(tex) || /^\d/.test(next)) return false;
  // In "只要$5万，由$E$得出", the second dollar opens a formula: it is after Chinese text or punctuation
  // and before a letter.
  return !(/[,/(\u2010-\u2027\u2e80-\uffef]$/.test(tex) && /^[\w\\]/.test(next));
}
