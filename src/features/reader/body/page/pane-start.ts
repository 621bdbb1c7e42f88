import { post } from './post';

/**
 * Tells the app that the visible pane begins anew. A reader far below the tabs would see nothing of
 * it, so the app goes back up to them. So it is when an outline is folded up.
 */
export function reportPaneStart({ isFolded = false } = {}) {
  const tabs = document.getElementById('tw-tabs')!.firstElementChild;
  if (tabs) post({ type: 'pane_start', top: tabs.getBoundingClientRect().top, isFolded });
}
