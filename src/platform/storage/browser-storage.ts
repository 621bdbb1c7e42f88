/**
 * In browsers, all stores use the same localStorage. The secure store and the text documents have a
 * prefix for their keys; all other keys belong to the key-value store.
 */
export const SECURE_PREFIX = 'secure:';
export const DOCUMENT_PREFIX = 'document:';

export function isKeyValueEntry(storageKey: string): boolean {
  return !storageKey.startsWith(SECURE_PREFIX) && !storageKey.startsWith(DOCUMENT_PREFIX);
}
