let text: Promise<string> | undefined;

/** The page's text. It is large, so it is loaded when the first article opens. */
export function loadPageDocument(): Promise<string> {
  text ??= import('./page/document').then(
    ({ buildDocument }) => buildDocument(),
    (error) => {
      text = undefined;
      throw error;
    },
  );
  return text;
}
