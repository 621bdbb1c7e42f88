/**
 * In browsers, the secure store, the text documents and the key-value store share localStorage. The
 * first two have a prefix for their keys; all other keys belong to the key-value store.
 */
export const SECURE_PREFIX = 'secure:';
export const DOCUMENT_PREFIX = 'document:';

export function isKeyValueEntry(storageKey: string): boolean {
  return !storageKey.startsWith(SECURE_PREFIX) && !storageKey.startsWith(DOCUMENT_PREFIX);
}
