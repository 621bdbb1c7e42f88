import { saveDownload } from './browser-download';

/** Not every browser shares files; all of them save them. */
export async function shareMarkdownFile(fileUri: string, _dialogTitle: string): Promise<void> {
  saveDownload(fileUri);
}
