/**
 * Whether a dollar sign closes the formula that an earlier one opened. `tex` is the text between them,
 * `next` what follows. If not, the earlier one belongs to a price or a stock ("$5", "$AAPL"), and this
 * one may open a formula itself.
 */
export function endsFormula(tex: string, next = ''): boolean {
  if (/^\s|\s$/.test(tex) || /^\d/.test(next)) return false;
  // "只要$5万，由$E$得出": behind Chinese text or punctuation and before a letter, a dollar opens.
  return !(/[,/(\u2010-\u2027\u2e80-\uffef]$/.test(tex) && /^[\w\\]/.test(next));
}
