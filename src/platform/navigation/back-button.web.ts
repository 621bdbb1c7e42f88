/**
 * The browser's back button can only leave a history entry, so each open overlay gets an entry
 * after the entry of its page. expo-router must not notice them: it identifies a page by the id in
 * `history.state` and expects one entry per page. So `window.history` is patched here.
 *
 * An overlay that isn't closed by the back button leaves its entry behind, because removing it with
 * `history.go` is asynchronous and could undo a navigation that starts before it has finished. The
 * next overlay reuses the entry, and back navigation skips it.
 */
type Entry = {
  id?: string;
  /** Index of the router's page. */
  page: number;
  /** Position after the page's own entry, which has depth 0. */
  depth: number;
  address: string;
};

/** The functions that close the open overlays, the newest overlay last. */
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
let currentEntry = readEntry();
/** Whether `step` has called `history.go` and is still waiting for the `popstate` event. */
let isStepPending = false;
/** Index of the page that the router is going back to. */
let targetPage: number | null = null;
/**
 * Whether the router has already continued without the pending `popstate`: it waits only 100 ms.
 */
let hasRouterContinued = false;

/**
 * History changes that wait for a pending `history.go`, which can take long in a busy browser. Made
 * at once, they would change the page that is being left, or be undone.
 */
const pendingChanges: (() => void)[] = [];
/**
 * How long to wait for `popstate`, in milliseconds. It never comes if there is no entry to go back
 * to, because browsers limit the length of the history.
 */
const POPSTATE_TIMEOUT = 3000;
let timer: ReturnType<typeof setTimeout>;

function step(entries: number) {
  clearTimeout(timer);
  isStepPending = true;
  timer = setTimeout(finishStep, POPSTATE_TIMEOUT);
  go(entries);
}

function finishStep() {
  clearTimeout(timer);
  isStepPending = false;
  targetPage = null;
  hasRouterContinued = false;
  while (!isStepPending && pendingChanges.length > 0) pendingChanges.shift()?.();
}

function afterStep(change: () => void) {
  if (isStepPending) pendingChanges.push(change);
  else change();
}

function afterRouterStep(change: () => void) {
  if (isStepPending) hasRouterContinued = true;
  afterStep(change);
}

history.pushState = (state, ...rest) =>
  afterRouterStep(() => {
    push({ ...state, page: currentEntry.page + 1 }, ...rest);
    currentEntry = readEntry();
  });

history.replaceState = (state, ...rest) => {
  const change = () => {
    replace({ ...state, page: currentEntry.page, depth: currentEntry.depth }, ...rest);
    currentEntry = readEntry();
  };
  // Only wait if the router is going back or other changes are waiting. If the user is going back,
  // the change still belongs to the page being left.
  if (targetPage === null && pendingChanges.length === 0) change();
  else afterRouterStep(change);
};

history.go = (pages = 0) =>
  afterRouterStep(() => {
    const page = currentEntry.page + pages;
    if (pages >= 0 || page < 0) {
      go(pages);
      return;
    }
    targetPage = page;
    step(pages);
  });

// Use the capture phase to run before expo-router's listener.
window.addEventListener('popstate', onPopState, { capture: true });

function onPopState(event: PopStateEvent) {
  const previous = currentEntry;
  currentEntry = readEntry();
  if (targetPage !== null && currentEntry.page > targetPage) {
    event.stopImmediatePropagation();
    step(targetPage - currentEntry.page);
    return;
  }
  // expo-router no longer waits for this event, and would take it for a press of Back.
  if (targetPage !== null && hasRouterContinued) event.stopImmediatePropagation();
  // Compare page indexes, not ids: if the router didn't wait for `popstate`, it writes a new id
  // into the entry where it ends up, while the page's other entries keep the old one.
  if (!currentEntry.id || currentEntry.page !== previous.page) {
    finishStep();
    return;
  }

  event.stopImmediatePropagation();
  // The page's URL and id may have changed since this entry was added.
  replace({ ...history.state, id: previous.id }, '', previous.address);
  currentEntry = readEntry();
  if (currentEntry.depth > previous.depth) {
    go(1);
    return;
  }
  const closing = closers.slice(currentEntry.depth).reverse();
  if (closing.length === 0) {
    // Going back from the first page leaves the app, so no `popstate` follows.
    if (currentEntry.page > 0 || currentEntry.depth > 0) step(-1);
    else go(-1);
    return;
  }
  finishStep();
  for (const close of closing) close();
  // An overlay may stay open to ask for confirmation, or to show its previous step. Then
  // it needs a new entry.
  const { page } = currentEntry;
  setTimeout(() => afterStep(() => currentEntry.page === page && addMissingEntries()));
}

/** Adds the missing entries of open overlays after going back has used one up. */
function addMissingEntries() {
  while (currentEntry.id && currentEntry.depth < closers.length) {
    push({ ...history.state, depth: currentEntry.depth + 1 }, '');
    currentEntry = readEntry();
  }
}

export function addBackHandler(close: () => void): () => void {
  const closer = () => close();
  closers.push(closer);
  afterStep(() => {
    // Without an id, expo-router hasn't started yet. With enough depth, an entry left by a closed
    // overlay is reused.
    if (!currentEntry.id || currentEntry.depth >= closers.length) return;
    push({ ...history.state, depth: currentEntry.depth + 1 }, '');
    currentEntry = readEntry();
  });
  return () => {
    const index = closers.indexOf(closer);
    if (index >= 0) closers.splice(index, 1);
  };
}
