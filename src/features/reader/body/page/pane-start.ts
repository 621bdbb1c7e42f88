import { post } from './post';

/**
 * Reports that the visible tab has changed, or that its content was reset or collapsed. The app
 * then scrolls up to the tabs if the user has scrolled past them.
 */
export function reportPaneStart({ isFolded = false } = {}) {
  const tabs = document.getElementById('tw-tabs')!.firstElementChild;
  if (tabs) post({ type: 'pane_start', top: tabs.getBoundingClientRect().top, isFolded });
}
