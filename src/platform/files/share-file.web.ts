import { saveDownload } from './browser-download';

/** Saves the file instead, because not every browser can share files. */
export async function shareMarkdownFile(fileUri: string, _dialogTitle: string): Promise<void> {
  saveDownload(fileUri);
}
