/** No formula ends with this punctuation, or contains the end of bold text. */
const NO_FORMULA = /[，。；：、！？]$|\*\*(?:$|[\u2010-\uffef])/;
/**
 * Text before a dollar that opens a formula, a price or a stock: Chinese text or a separator. Signs
 * after "^" or "_" belong to a formula, as in "H^+".
 */
const BEFORE_OPENING = /(?:[^^_][-+>]|[,:;&|/(`\u2010-\u2027\u2190-\u21ff\u2e80-\uffef])$/;
/** In "花费$5M，其中$(a+b)^2$", the text after the first dollar: a number, then Chinese text. */
const PRICE_AND_TEXT = /^\d[^\\]*[\u2e80-\uffef]/;
/**
 * "n-d" in "$n-$dimensional". Words, as in "$btc-$eth" or "$5 to mid-$teens", and capitals alone, as
 * in "$F-$GM", belong to a text.
 */
const COMPOUND = /^(?=.*[a-z\\^_])(?=.*[\\^_]|(?!.*[A-Za-z]{2}))[ -~]*-[A-Za-z]$/;

/**
 * Whether a dollar sign closes the formula that an earlier one opened. `tex` is the text between
 * them, `next` the text after this one. If not, the earlier dollar belongs to a price or stock
 * ("$5", "$AAPL"), and this one may open a formula.
 */
export function isClosingDollar(tex: string, next = ''): boolean {
  if (/^\s|\s$/.test(tex) || /^\d/.test(next) || NO_FORMULA.test(tex)) return false;
  if (PRICE_AND_TEXT.test(tex) && /^[-([{|]/.test(next)) return false;
  if (!BEFORE_OPENING.test(tex) || !/^[\w\\]/.test(next)) return true;
  return COMPOUND.test(tex + next.charAt(0));
}
