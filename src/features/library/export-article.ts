import { writeCacheFile } from '@/platform/files/files';
import { shareMarkdownFile } from '@/platform/files/share-file';
import { exportMarkdown } from '@/services/api/files';
import type { CollectionItem } from '@/services/api/types/collections';
import { EntryType } from '@/services/api/types/enums';
import { countBytes, cutText } from '@/ui/characters';

const MARKDOWN = 1;

/** In bytes, of which a Chinese character takes three. */
const LONGEST_NAME = 255;
const ENDING = '.md';

/** A title without the characters, and the length, that file systems refuse. */
export function markdownFileName(title: string): string {
  const name = title.replace(/[/\\:*?"<>|]/g, '_');
  return cutText(name, LONGEST_NAME - ENDING.length, countBytes) + ENDING;
}

/** Has the server write the article as Markdown, and passes the file on. */
export async function exportArticle(article: CollectionItem): Promise<void> {
  const { entry_id, entry_type, channel_id, title = '' } = article;
  const text = await exportMarkdown({
    format: MARKDOWN,
    channel_id,
    entry_list: [{ entry_id, entry_type: entry_type || EntryType.Web }],
  });
  await shareMarkdownFile(await writeCacheFile(markdownFileName(title), text), title);
}
