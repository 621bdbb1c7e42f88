/**
 * A browser's back button can only leave an entry of its history, so each thing that lies over the
 * page gets one, above the page's own. The router must not notice: it knows a page by the id in its
 * entry's state, and counts one entry to a page.
 *
 * What closes by itself leaves its entry behind, as taking it out would take time and could undo a
 * step that the app takes meanwhile. The next thing that opens uses it, and steps go past it.
 */
type Entry = {
  id?: string;
  /** Counts the router's pages. */
  page: number;
  /** Counts the entries from the page's own to this one. */
  depth: number;
  address: string;
};

const closers: (() => void)[] = [];

const { history } = window;
const push = history.pushState.bind(history);
const replace = history.replaceState.bind(history);
const go = history.go.bind(history);

const readEntry = (): Entry => ({
  id: history.state?.id,
  page: history.state?.page ?? 0,
  depth: history.state?.depth ?? 0,
  address: location.href,
});
let here = readEntry();
/** The page that the router is on its way back to. */
let target: number | null = null;

history.pushState = (state, ...rest) => {
  push({ ...state, page: here.page + 1 }, ...rest);
  here = readEntry();
  target = null;
};

history.replaceState = (state, ...rest) => {
  replace({ ...state, page: here.page, depth: here.depth }, ...rest);
  here = readEntry();
  target = null;
};

history.go = (pages = 0) => {
  if (pages < 0) target = here.page + pages;
  go(pages);
};

// Captured, so that it comes before the router's own listener.
window.addEventListener('popstate', takeStep, { capture: true });

function takeStep(event: PopStateEvent) {
  const left = here;
  here = readEntry();
  if (target !== null && here.page > target) {
    event.stopImmediatePropagation();
    go(target - here.page);
    return;
  }
  target = null;
  if (!here.id || here.id !== left.id) return;

  event.stopImmediatePropagation();
  if (here.depth > left.depth) {
    go(1);
    return;
  }
  // The page may have changed its address since.
  replace(history.state, '', left.address);
  here = readEntry();
  const closing = closers.splice(here.depth).reverse();
  if (closing.length === 0) go(-1);
  for (const close of closing) close();
}

export function holdBackButton(close: () => void): () => void {
  const closer = () => close();
  closers.push(closer);
  // Before the router has started, the page has no entry that it would know again.
  if (here.id && here.depth < closers.length) {
    push({ ...history.state, depth: here.depth + 1 }, '');
    here = readEntry();
  }
  return () => {
    const index = closers.indexOf(closer);
    if (index >= 0) closers.splice(index, 1);
  };
}
