import { DOCUMENT_PREFIX } from '@/platform/storage/browser-storage';
import { withTimeLimit } from '@/platform/time-limit';

import { DOWNLOAD_TIME_LIMIT } from './download-time-limit';
import { checkFileNames } from './file-name';

// Downloads and cache files stay in memory behind an object URL until they are deleted or the page
// is closed. Text documents are in localStorage, with their URI as the key.
const downloads = new Map<string, File>();

export function documentUri(...names: string[]): string {
  checkFileNames(names);
  return DOCUMENT_PREFIX + names.join('/');
}

export async function downloadToFile(
  url: string,
  fileName: string,
): Promise<{ status: number; uri: string }> {
  const uri = documentUri(fileName);
  return withTimeLimit(DOWNLOAD_TIME_LIMIT, async (signal) => {
    const response = await fetch(url, { signal });
    if (!response.ok) return { status: response.status, uri };
    return {
      status: response.status,
      uri: storeDownload(new File([await response.blob()], fileName)),
    };
  });
}

/** There is no separate cache folder in browsers. */
export const downloadToCache = downloadToFile;

/** Browsers don't report the size of their cache. */
export async function getCacheFolderSize(): Promise<number | null> {
  return null;
}

export async function writeCacheFile(fileName: string, text: string): Promise<string> {
  checkFileNames([fileName]);
  return storeDownload(new File([text], fileName));
}

function storeDownload(file: File): string {
  const uri = URL.createObjectURL(file);
  downloads.set(uri, file);
  return uri;
}

export function findDownload(uri: string): File | undefined {
  return downloads.get(uri);
}

export async function deleteFile(uri: string): Promise<void> {
  if (downloads.delete(uri)) URL.revokeObjectURL(uri);
  else localStorage.removeItem(uri);
}

export async function getFileSize(uri: string): Promise<number | null> {
  const text = localStorage.getItem(uri);
  return downloads.get(uri)?.size ?? (text === null ? null : new Blob([text]).size);
}

export async function readTextFile(uri: string): Promise<string> {
  const text = downloads.get(uri)?.text() ?? localStorage.getItem(uri);
  if (text === null) throw new Error(`No such file: ${uri}`);
  return text;
}

export async function appendToTextFile(uri: string, text: string): Promise<void> {
  localStorage.setItem(uri, (localStorage.getItem(uri) ?? '') + text);
}

export async function moveFile(fromUri: string, toUri: string): Promise<void> {
  localStorage.setItem(toUri, await readTextFile(fromUri));
  localStorage.removeItem(fromUri);
}
