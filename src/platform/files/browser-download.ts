import { findDownload } from './files.web';

const RELEASE_AFTER_MS = 60_000;

/**
 * Saves a file to the browser's downloads folder. `fileUri` comes from `downloadToFile`,
 * `downloadToCache` or `writeCacheFile`.
 */
export function saveDownload(fileUri: string): void {
  const file = findDownload(fileUri);
  if (!file) throw new Error(`No such file: ${fileUri}`);
  const link = document.createElement('a');
  // Use a separate object URL: the caller may delete the file while the browser is still saving it.
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), RELEASE_AFTER_MS);
}
