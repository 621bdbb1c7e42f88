import { endsFormula } from './dollars';

const CLOSERS: Record<string, string> = { $$: '$$', $: '$', '\\(': '\\)', '\\[': '\\]' };

/** A formula's sign, a backslash with what follows it, a line's end, or a run of anything else. */
const TOKEN = /\$\$|\$|\\n[A-Za-z]*|\\[^]|\n|[^\\$\n]+|\\/g;

/** TeX's commands that begin with an n. */
const COMMAND =
  /^\\(n(abla|atural|cong|e|earrow|eg|eq|ewline|exists|i|mid|ot|otin|parallel|u|warrow)|n(geq?|leq?|prec|succ|subseteq|supseteq|sim)(q?q|slant|eq)?|n(left|right|Left|Right)[A-Za-z]*|n(obreak|olimits|onumber|ormalsize|sub[a-z]*|sup[a-z]*|vdash|vDash|VDash|Vdash|triangle[a-z]*))$/;

/**
 * Turns a written "\n" into a line's end, in a text that arrives in pieces. In a formula `\neq` and
 * its like stay what they are.
 */
export function createLineBreakReader() {
  let held = '';
  let closer: string | undefined;
  let formula = '';

  function read(token: string, next?: string): string {
    if (closer !== undefined) {
      if (token === closer) {
        // A dollar that doesn't end a formula may begin one: the dollar before it was a price.
        if (closer !== '$' || endsFormula(formula, next)) closer = undefined;
        formula = '';
        return token;
      }
      formula += token;
      // A lone dollar is a price: a formula in a line ends with the line.
      if (token === '\n' && closer === '$') closer = undefined;
      else if (token.startsWith('\\n') && !COMMAND.test(token)) return read('\n') + token.slice(2);
      return token;
    }
    closer = CLOSERS[token];
    formula = '';
    return token.startsWith('\\n') ? `\n${token.slice(2)}` : token;
  }

  return {
    /** Gives what is certain by now, and with the last piece all of it. */
    take(piece: string, isLast: boolean): string {
      const tokens = (held + piece).match(TOKEN) ?? [];
      const last = tokens.pop() ?? '';
      const text = tokens.map((token, index) => read(token, tokens[index + 1] ?? last)).join('');
      // A following piece could still make another token of it.
      const isOpen = closer === undefined ? /^[$\\]$/ : /^([$\\]|\\n[A-Za-z]*)$/;
      held = !isLast && isOpen.test(last) ? last : '';
      return held ? text : text + read(last);
    },
  };
}
