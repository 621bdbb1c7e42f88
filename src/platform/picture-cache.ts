import { Image } from 'expo-image';

/** Drops all pictures kept on the disk and in memory; tells whether both are empty now. */
export async function clearPictureCache(): Promise<boolean> {
  const cleared = await Promise.all([Image.clearDiskCache(), Image.clearMemoryCache()]);
  return cleared.every(Boolean);
}
