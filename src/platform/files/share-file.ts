import { isAvailableAsync, shareAsync } from 'expo-sharing';

const MARKDOWN_FILE_TYPE = { mimeType: 'text/markdown', UTI: 'net.daringfireball.markdown' };

/** Opens the system's share sheet for a Markdown file. */
export async function shareMarkdownFile(fileUri: string, dialogTitle: string): Promise<void> {
  if (!(await isAvailableAsync())) throw new Error('当前设备不支持文件分享');
  await shareAsync(fileUri, { ...MARKDOWN_FILE_TYPE, dialogTitle });
}
