import { type Directory, File, Paths } from 'expo-file-system';
import { fetch } from 'expo/fetch';

import { toWholeText } from '../text/whole-text';
import { withTimeLimit } from '../time-limit';
import { DOWNLOAD_TIME_LIMIT } from './download-time-limit';
import { checkFileNames } from './file-name';

/** Names are written into the address whole: by themselves some characters would spoil it, as "[". */
function fileIn(folder: Directory, names: string[]): File {
  checkFileNames(names);
  const parts = names.map((name) => encodeURIComponent(toWholeText(name)));
  return new File([folder.uri.replace(/\/$/, ''), ...parts].join('/'));
}

/** The address of a file in the documents folder, by its folders' names and its own. */
export function documentUri(...names: string[]): string {
  return fileIn(Paths.document, names).uri;
}

export interface Download {
  status: number;
  uri: string;
}

/** Loads an address into the documents folder. Only an answer of status 2xx leaves a file there. */
export function downloadToFile(url: string, fileName: string): Promise<Download> {
  return download(url, Paths.document, fileName);
}

/** The same, into the folder that the system may clear away. */
export function downloadToCache(url: string, fileName: string): Promise<Download> {
  return download(url, Paths.cache, fileName);
}

async function download(url: string, folder: Directory, fileName: string): Promise<Download> {
  const file = fileIn(folder, [fileName]);
  return withTimeLimit(DOWNLOAD_TIME_LIMIT, async (signal) => {
    const response = await fetch(url, { signal });
    if (response.ok) file.write(await readWhole(response));
    return { status: response.status, uri: file.uri };
  });
}

/** A connection that breaks leaves a body that looks complete, and is too short. */
async function readWhole(response: Awaited<ReturnType<typeof fetch>>): Promise<Uint8Array> {
  const bytes = await response.bytes();
  const announced = response.headers.get('content-length');
  if (announced && Number(announced) !== bytes.length) throw new Error('The download broke off');
  return bytes;
}

/** In bytes; null when the system doesn't tell. */
export async function getCacheFolderSize(): Promise<number | null> {
  return Paths.cache.size;
}

/** Writes a file that the system may clear away; one of the same name is replaced. */
export async function writeCacheFile(fileName: string, text: string): Promise<string> {
  const file = fileIn(Paths.cache, [fileName]);
  file.write(text);
  return file.uri;
}

/** Does nothing when there is no such file. */
export async function deleteFile(uri: string): Promise<void> {
  const file = new File(uri);
  if (file.exists) file.delete();
}

/** In bytes; null when there is no such file. */
export async function getFileSize(uri: string): Promise<number | null> {
  const file = new File(uri);
  return file.exists ? file.size : null;
}

export function readTextFile(uri: string): Promise<string> {
  return new File(uri).text();
}

/** Makes the file and its folders when they are missing. */
export async function appendToTextFile(uri: string, text: string): Promise<void> {
  const file = new File(uri);
  if (!file.exists) file.create({ intermediates: true });
  file.write(text, { append: true });
}

/** Replaces a file that already stands at the new place. */
export async function moveFile(fromUri: string, toUri: string): Promise<void> {
  await new File(fromUri).move(new File(toUri), { overwrite: true });
}
