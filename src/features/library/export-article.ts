import { writeCacheFile } from '@/platform/files/files';
import { shareMarkdownFile } from '@/platform/files/share-file';
import { exportMarkdown } from '@/services/api/files';
import type { CollectionItem } from '@/services/api/types/collections';
import { EntryType } from '@/services/api/types/enums';
import { countBytes, cutText } from '@/ui/characters';

const MARKDOWN = 1;

/** Maximum length of a file name in bytes. A Chinese character takes three. */
const MAX_NAME_BYTES = 255;
const EXTENSION = '.md';

/** File name for a title, without characters that file systems reject. */
export function markdownFileName(title: string): string {
  const name = title.replace(/[/\\:*?"<>|]/g, '_');
  return cutText(name, MAX_NAME_BYTES - EXTENSION.length, countBytes) + EXTENSION;
}

/** Gets the article from the server as Markdown and opens the system's share dialog. */
export async function exportArticle(article: CollectionItem): Promise<void> {
  const { entry_id, entry_type, channel_id, title = '' } = article;
  const text = await exportMarkdown({
    format: MARKDOWN,
    channel_id,
    entry_list: [{ entry_id, entry_type: entry_type || EntryType.Web }],
  });
  await shareMarkdownFile(await writeCacheFile(markdownFileName(title), text), title);
}
