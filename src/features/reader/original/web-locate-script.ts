import { LOCATE_SOURCE } from './page/generated';

/** Runs one call of the page's script, which leaves no name behind in the page. */
const callInPage = (call: string) => `(() => {\n${LOCATE_SOURCE}\nTwLocate.${call};\n})();\ntrue;`;

// Older script engines take these two for line breaks, which no literal may hold.
const toLiteral = (value: unknown) =>
  JSON.stringify(value).replaceAll('\u2028', '\\u2028').replaceAll('\u2029', '\\u2029');

/** Highlights a passage in an outside page, brings it into view and posts a `LocateResult`. */
export function buildWebLocateScript(anchor: string): string {
  return callInPage(`locate(${toLiteral(anchor)})`);
}

/** Takes the highlight away. */
export function buildWebClearScript({ scrollToTop = false } = {}): string {
  return callInPage(`clear(${toLiteral({ scrollToTop })})`);
}

/** Pauses what the page plays. */
export function buildWebSilenceScript(): string {
  return callInPage('silence()');
}

/** What a locate script posts, once at most. */
export interface LocateResult {
  type: 'locate_result';
  found: boolean;
}

export function readLocateResult(text: string): LocateResult | undefined {
  try {
    const message: unknown = JSON.parse(text);
    const result = message as Partial<LocateResult> | null;
    return result?.type === 'locate_result'
      ? { type: result.type, found: result.found === true }
      : undefined;
  } catch {
    return undefined;
  }
}
