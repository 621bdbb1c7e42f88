import { fetch } from 'expo/fetch';
import { type Directory, File, Paths } from 'expo-file-system';

import { toWellFormed } from '@/platform/text/well-formed';
import { withTimeLimit } from '@/platform/time-limit';

import { DOWNLOAD_TIME_LIMIT } from './download-time-limit';
import { checkFileNames } from './file-name';

/** Names are URL-encoded, because expo-file-system on Android throws if a URI contains "[". */
function fileIn(folder: Directory, names: string[]): File {
  checkFileNames(names);
  const parts = names.map((name) => encodeURIComponent(toWellFormed(name)));
  return new File([folder.uri.replace(/\/$/, ''), ...parts].join('/'));
}

/** The URI of a file or folder in the documents folder. `names` are the parts of its path. */
export function documentUri(...names: string[]): string {
  return fileIn(Paths.document, names).uri;
}

export interface Download {
  status: number;
  uri: string;
}

/** Downloads a URL into the documents folder. Only a response with status 2xx is written. */
export function downloadToFile(url: string, fileName: string): Promise<Download> {
  return download(url, Paths.document, fileName);
}

/** Like `downloadToFile`, but into the cache folder, which the system may clear. */
export function downloadToCache(url: string, fileName: string): Promise<Download> {
  return download(url, Paths.cache, fileName);
}

async function download(url: string, folder: Directory, fileName: string): Promise<Download> {
  const file = fileIn(folder, [fileName]);
  return withTimeLimit(DOWNLOAD_TIME_LIMIT, async (signal) => {
    const response = await fetch(url, { signal });
    if (response.ok) file.write(await readCompleteBody(response));
    return { status: response.status, uri: file.uri };
  });
}

/**
 * Compares the body with its `Content-Length`: if the connection drops, expo/fetch on Android
 * resolves with an incomplete body.
 */
async function readCompleteBody(response: Awaited<ReturnType<typeof fetch>>): Promise<Uint8Array> {
  const bytes = await response.bytes();
  const contentLength = response.headers.get('content-length');
  if (contentLength && Number(contentLength) !== bytes.length)
    throw new Error('The download broke off');
  return bytes;
}

/** In bytes, or null if unknown. */
export async function getCacheFolderSize(): Promise<number | null> {
  return Paths.cache.size;
}

/** Writes a file to the cache folder, which the system may clear. Replaces one of the same name. */
export async function writeCacheFile(fileName: string, text: string): Promise<string> {
  const file = fileIn(Paths.cache, [fileName]);
  file.write(text);
  return file.uri;
}

/** Does nothing if the file doesn't exist. */
export async function deleteFile(uri: string): Promise<void> {
  const file = new File(uri);
  if (file.exists) file.delete();
}

/** In bytes, or null if the file doesn't exist. */
export async function getFileSize(uri: string): Promise<number | null> {
  const file = new File(uri);
  return file.exists ? file.size : null;
}

export function readTextFile(uri: string): Promise<string> {
  return new File(uri).text();
}

/** Creates the file and its folders if needed. */
export async function appendToTextFile(uri: string, text: string): Promise<void> {
  const file = new File(uri);
  if (!file.exists) file.create({ intermediates: true });
  file.write(text, { append: true });
}

/** Replaces an existing file at the destination. */
export async function moveFile(fromUri: string, toUri: string): Promise<void> {
  await new File(fromUri).move(new File(toUri), { overwrite: true });
}
