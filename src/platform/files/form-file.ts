import { File } from 'expo-file-system';

/**
 * A local file as a part of a form. The HTTP client asks a part for its name, its type and its
 * bytes, so they can be declared without copying the file.
 */
export async function toFormFile(uri: string, type: string, name: string): Promise<Blob> {
  const file = new File(uri);
  return { name, type, bytes: () => file.bytes() } as unknown as Blob;
}
