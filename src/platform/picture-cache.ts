import { Image } from 'expo-image';

/** Clears the image cache on disk and in memory. Resolves to whether both succeeded. */
export async function clearPictureCache(): Promise<boolean> {
  const cleared = await Promise.all([Image.clearDiskCache(), Image.clearMemoryCache()]);
  return cleared.every(Boolean);
}
