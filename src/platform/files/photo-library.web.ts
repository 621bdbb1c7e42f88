import { saveDownload } from './browser-download';

export async function hasPhotoPermission(): Promise<boolean> {
  return true;
}

export const hasFullPhotoPermission = hasPhotoPermission;

export async function requestPhotoAddPermission(): Promise<boolean> {
  return true;
}

/** Browsers have no photo library, so the image goes to the downloads folder. */
export async function saveToPhotoLibrary(fileUri: string): Promise<void> {
  saveDownload(fileUri);
}
