/**
 * The seam's stores share the browser's local storage. Each keeps its entries under a prefix of its
 * own, except the key-value store, which has all other keys.
 */
export const SECURE_PREFIX = 'secure:';
export const DOCUMENT_PREFIX = 'document:';

export function isKeyValueEntry(storageKey: string): boolean {
  return !storageKey.startsWith(SECURE_PREFIX) && !storageKey.startsWith(DOCUMENT_PREFIX);
}
