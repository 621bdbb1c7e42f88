import { LOCATE_SOURCE } from './page/generated';

/**
 * Wraps the bundled script and a call to it in a function, so that its variables can't overwrite
 * those of the page.
 */
const callInPage = (call: string) => `(() => {\n${LOCATE_SOURCE}\nTwLocate.${call};\n})();\ntrue;`;

// Older JavaScript engines treat these two as line breaks, which string literals can't contain.
const toLiteral = (value: unknown) =>
  JSON.stringify(value).replaceAll('\u2028', '\\u2028').replaceAll('\u2029', '\\u2029');

/** The script that highlights a passage, scrolls to it and posts a `LocateResult`. */
export function buildWebLocateScript(passage: string): string {
  return callInPage(`locate(${toLiteral(passage)})`);
}

/** The script that removes the highlight. */
export function buildWebClearScript({ scrollToTop = false } = {}): string {
  return callInPage(`clear(${toLiteral({ scrollToTop })})`);
}

/** The script that pauses the page's audio and video. */
export function buildWebSilenceScript(): string {
  return callInPage('silence()');
}

/** Posted by the locate script, at most once for each search. */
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
