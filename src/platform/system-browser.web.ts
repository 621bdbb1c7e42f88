/**
 * Opens a page in a tab of its own. Browsers allow that during a tap only: for an address that is
 * still being worked out the tab opens at once and waits.
 */
export async function openInBrowser(url: string | Promise<string>): Promise<void> {
  if (typeof url === 'string') {
    window.open(url, '_blank', 'noopener');
    return;
  }
  const tab = window.open('', '_blank');
  if (!tab) throw new Error('The browser refused to open a tab');
  tab.opener = null;
  tab.document.title = '正在打开原文…';
  tab.location.replace(await url);
}
