import { File } from 'expo-file-system';

/**
 * A local file as a part of a `FormData`. expo/fetch only uses a part's `name`, `type` and
 * `bytes()`, so the file isn't copied into a real Blob.
 */
export async function toFormFile(uri: string, type: string, name: string): Promise<Blob> {
  const file = new File(uri);
  return { name, type, bytes: () => file.bytes() } as unknown as Blob;
}
