let text: Promise<string> | undefined;

/** The page's text. It is large, so it is loaded when the first article opens. */
export function loadPageDocument(): Promise<string> {
  text ??= Promise.all([import('./page/document'), import('./page/generated')]).then(
    ([{ buildDocument }, { RUNTIME_SOURCE }]) => buildDocument(RUNTIME_SOURCE),
    (error) => {
      text = undefined;
      throw error;
    },
  );
  return text;
}
