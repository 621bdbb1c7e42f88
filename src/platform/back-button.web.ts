/** A browser's back button belongs to its history. */
export function onBackButton(_listener: () => boolean): () => void {
  return () => {};
}
