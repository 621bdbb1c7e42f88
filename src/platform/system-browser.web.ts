/**
 * Opens a page in a new tab. Browsers allow that only during a tap, so if the URL isn't known yet,
 * an empty tab opens at once and loads the page later.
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
