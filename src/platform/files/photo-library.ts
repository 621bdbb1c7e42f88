import { Asset, getPermissionsAsync, requestPermissionsAsync } from 'expo-media-library';

const WRITE_ONLY = true;

/** Whether pictures can be added to the album without asking the reader. */
export async function hasPhotoPermission(): Promise<boolean> {
  return (await getPermissionsAsync(WRITE_ONLY)).granted;
}

/** Whether the reader has also let the app see the album. */
export async function hasFullPhotoPermission(): Promise<boolean> {
  return (await getPermissionsAsync()).granted;
}

export async function requestPhotoAddPermission(): Promise<boolean> {
  return (await requestPermissionsAsync(WRITE_ONLY)).granted;
}

export async function saveToPhotoLibrary(fileUri: string): Promise<void> {
  await Asset.create(fileUri);
}
