let documentPromise: Promise<string> | undefined;

/**
 * The HTML of the article's page. It is large, so it is only loaded when the first article opens.
 */
export function loadPageDocument(): Promise<string> {
  documentPromise ??= import('./page/document').then(
    ({ buildDocument }) => buildDocument(),
    (error) => {
      documentPromise = undefined;
      throw error;
    },
  );
  return documentPromise;
}
