import { saveDownload } from './browser-download';
import { writeCacheFile } from './files.web';

/** Not every browser shares texts; all of them save files. */
export async function shareText(message: string, title: string): Promise<void> {
  saveDownload(await writeCacheFile(`${title}.txt`, message));
}
