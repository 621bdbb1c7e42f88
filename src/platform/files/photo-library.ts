import { Asset, getPermissionsAsync, requestPermissionsAsync } from 'expo-media-library';

const WRITE_ONLY = true;

/** Whether images can be added to the photo library without a permission dialog. */
export async function hasPhotoPermission(): Promise<boolean> {
  return (await getPermissionsAsync(WRITE_ONLY)).granted;
}

/** Whether the user has also allowed the app to read the photo library. */
export async function hasFullPhotoPermission(): Promise<boolean> {
  return (await getPermissionsAsync()).granted;
}

export async function requestPhotoAddPermission(): Promise<boolean> {
  return (await requestPermissionsAsync(WRITE_ONLY)).granted;
}

export async function saveToPhotoLibrary(fileUri: string): Promise<void> {
  await Asset.create(fileUri);
}
