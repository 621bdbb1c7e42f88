import { saveDownload } from './browser-download';
import { writeCacheFile } from './files.web';

/** Saves the text as a file instead, because not every browser can share text. */
export async function shareText(message: string, title: string): Promise<void> {
  saveDownload(await writeCacheFile(`${title}.txt`, message));
}
