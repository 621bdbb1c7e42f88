import { findDownload } from './files.web';

const RELEASE_AFTER_MS = 60_000;

export async function hasPhotoPermission(): Promise<boolean> {
  return true;
}

export async function requestPhotoAddPermission(): Promise<boolean> {
  return true;
}

/** A browser's album is its downloads folder. */
export async function saveToPhotoLibrary(fileUri: string): Promise<void> {
  const file = findDownload(fileUri);
  if (!file) throw new Error(`No such file: ${fileUri}`);
  const link = document.createElement('a');
  // An address of its own, since the caller may delete the file while the browser still saves it.
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), RELEASE_AFTER_MS);
}
