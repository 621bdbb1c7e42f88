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
/** Whether a step has been asked for and not been taken yet. */
let underWay = false;
/** The page that the router is on its way back to. */
let target: number | null = null;
/** The router waits a tenth of a second for a step; then it goes on as if it had been taken. */
let routerWentOn = false;

/**
 * A busy browser takes a step long after it was asked to. Changes made until then would land on the
 * page that is being left, or be undone by the step.
 */
const waiting: (() => void)[] = [];
/** No event tells that there was nothing to go back to, as with more pages than a browser keeps. */
const LIMIT = 3000;
let timer: ReturnType<typeof setTimeout>;

function step(entries: number) {
  clearTimeout(timer);
  underWay = true;
  timer = setTimeout(arrive, LIMIT);
  go(entries);
}

function arrive() {
  clearTimeout(timer);
  underWay = false;
  target = null;
  routerWentOn = false;
  while (!underWay && waiting.length > 0) waiting.shift()?.();
}

function onceThere(change: () => void) {
  if (underWay) waiting.push(change);
  else change();
}

function onceRouterIsThere(change: () => void) {
  if (underWay) routerWentOn = true;
  onceThere(change);
}

history.pushState = (state, ...rest) =>
  onceRouterIsThere(() => {
    push({ ...state, page: here.page + 1 }, ...rest);
    here = readEntry();
  });

history.replaceState = (state, ...rest) => {
  const change = () => {
    replace({ ...state, page: here.page, depth: here.depth }, ...rest);
    here = readEntry();
  };
  // Where the reader steps back, the change is still meant for the page that they leave.
  if (target === null && waiting.length === 0) change();
  else onceRouterIsThere(change);
};

history.go = (pages = 0) =>
  onceRouterIsThere(() => {
    const page = here.page + pages;
    if (pages >= 0 || page < 0) {
      go(pages);
      return;
    }
    target = page;
    step(pages);
  });

// Captured, so that it comes before the router's own listener.
window.addEventListener('popstate', takeStep, { capture: true });

function takeStep(event: PopStateEvent) {
  const left = here;
  here = readEntry();
  if (target !== null && here.page > target) {
    event.stopImmediatePropagation();
    step(target - here.page);
    return;
  }
  if (target !== null && routerWentOn) event.stopImmediatePropagation();
  // The ids don't tell: a router that didn't wait for a step names the entry anew where it ends, and
  // leaves the page's others as they were.
  if (!here.id || here.page !== left.page) {
    arrive();
    return;
  }

  event.stopImmediatePropagation();
  // The page may have changed its address and its name since.
  replace({ ...history.state, id: left.id }, '', left.address);
  here = readEntry();
  if (here.depth > left.depth) {
    go(1);
    return;
  }
  const closing = closers.slice(here.depth).reverse();
  if (closing.length === 0) {
    // From the first page on, the step leaves the app.
    if (here.page > 0 || here.depth > 0) step(-1);
    else go(-1);
    return;
  }
  arrive();
  for (const close of closing) close();
  // What only asks whether to close, or goes back by one step of its own, is there for the next time.
  const { page } = here;
  setTimeout(() => onceThere(() => here.page === page && holdAll()));
}

/** The step back has used up an entry. */
function holdAll() {
  while (here.id && here.depth < closers.length) {
    push({ ...history.state, depth: here.depth + 1 }, '');
    here = readEntry();
  }
}

export function holdBackButton(close: () => void): () => void {
  const closer = () => close();
  closers.push(closer);
  onceThere(() => {
    // Before the router has started, the page has no entry that it would know again.
    if (!here.id || here.depth >= closers.length) return;
    push({ ...history.state, depth: here.depth + 1 }, '');
    here = readEntry();
  });
  return () => {
    const index = closers.indexOf(closer);
    if (index >= 0) closers.splice(index, 1);
  };
}
