let documentPromise: Promise<string> | undefined;

/**
 * The HTML of the article's page. It is large, so it is loaded separately: when the first article
 * opens or, in the web version, shortly after the start.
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
