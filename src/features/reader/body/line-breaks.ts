import { isClosingDollar } from './closing-dollar';

const CLOSERS: Record<string, string> = { $$: '$$', $: '$', '\\(': '\\)', '\\[': '\\]' };

/** A formula delimiter, a backslash with what follows it, a line break, or any other text. */
const TOKEN = /\$\$|\$|\\n[A-Za-z]*|\\[^]|\n|[^\\$\n]+|\\/g;

/** TeX commands that start with "n". */
const TEX_COMMAND =
  /^\\(n(abla|atural|cong|e|earrow|eg|eq|ewline|exists|i|mid|ot|otin|parallel|u|warrow)|n(geq?|leq?|prec|succ|subseteq|supseteq|sim)(q?q|slant|eq)?|n(left|right|Left|Right)[A-Za-z]*|n(obreak|olimits|onumber|ormalsize|sub[a-z]*|sup[a-z]*|vdash|vDash|VDash|Vdash|triangle[a-z]*))$/;

/**
 * Creates a decoder for text that arrives in chunks. It replaces the two characters "\n" with a
 * line break. In formulas, TeX commands such as `\neq` stay unchanged.
 */
export function createLineBreakDecoder() {
  let pendingText = '';
  let closer: string | undefined;
  let formula = '';

  function decodeToken(token: string, next?: string): string {
    if (closer !== undefined) {
      if (token === closer) {
        // A dollar that doesn't close a formula may open one. The dollar before it was a price.
        if (closer !== '$' || isClosingDollar(formula, next)) closer = undefined;
        formula = '';
        return token;
      }
      formula += token;
      // A formula between single dollars ends on its line, so the last dollar belonged to a price.
      if (token === '\n' && closer === '$') closer = undefined;
      else if (token.startsWith('\\n') && !TEX_COMMAND.test(token))
        return decodeToken('\n') + token.slice(2);
      return token;
    }
    closer = CLOSERS[token];
    formula = '';
    return token.startsWith('\\n') ? `\n${token.slice(2)}` : token;
  }

  return {
    /** Returns the text that later chunks can't change, or all the rest if this is the last one. */
    decode(piece: string, isLast: boolean): string {
      const tokens = (pendingText + piece).match(TOKEN) ?? [];
      let last = tokens.pop() ?? '';
      // Without the text after a dollar, the page would mistake "$5，由$" for a formula.
      const endsWithDollar =
        !isLast && tokens[tokens.length - 1] === '$' && /^\\(n[A-Za-z]*)?$/.test(last);
      if (endsWithDollar) last = tokens.pop() + last;
      const text = tokens
        .map((token, index) => decodeToken(token, tokens[index + 1] ?? last))
        .join('');
      // The next chunk may extend the last token.
      const extendableToken = closer === undefined ? /^[$\\]$/ : /^([$\\]|\\n[A-Za-z]*)$/;
      pendingText = !isLast && (endsWithDollar || extendableToken.test(last)) ? last : '';
      return pendingText ? text : text + decodeToken(last);
    },
  };
}
