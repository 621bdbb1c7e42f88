import { findPassage, pickSegments } from './find-passage';
import {
  applyHighlight,
  clearOld,
  highlightAlive,
  isInView,
  removeStyle,
  scrollToMatch,
} from './highlight';
import { piecesOf, readPage } from './page-text';
import { trackSounds } from './sounds';

export { silence } from './sounds';

// What runs inside an original page. It shares the page with the page's own scripts, and leaves no
// global name there but the count of its runs and the sounds that play.

trackSounds();

const RETRY_DELAYS = [1000, 2500];
const GUARD_DEBOUNCE_MS = 300;
const GUARD_MAX_REPAINTS = 3;
const GUARD_WINDOW_MS = 15_000;

declare global {
  interface Window {
    __twLocateToken?: number;
    ReactNativeWebView?: { postMessage(text: string): void };
  }
}

/** Ends every earlier run. The returned function tells whether a newer one has ended this one. */
function startRun(): () => boolean {
  const token = (window.__twLocateToken ?? 0) + 1;
  window.__twLocateToken = token;
  return () => window.__twLocateToken !== token;
}

/** Highlights a passage, brings it into view, and posts once whether any of it is there. */
export function locate(anchor: string): void {
  const isOver = startRun();
  const segments = pickSegments(anchor);
  let hasPosted = false;
  let hasGuard = false;
  let scrolledTo: Node | undefined;

  const post = (found: boolean) => {
    if (hasPosted) return;
    hasPosted = true;
    window.ReactNativeWebView?.postMessage(JSON.stringify({ type: 'locate_result', found }));
  };

  const locateOnce = () => {
    clearOld();
    const page = readPage(document.body);
    const { matches, complete } = findPassage(page.text, segments);
    const pieces = matches.map((match) => piecesOf(page, match));
    const [first] = pieces;
    const start = first?.[0]?.node;
    if (!start) return { found: false, complete: false };
    applyHighlight(pieces);
    // What came late may show that the passage is elsewhere.
    if (!scrolledTo || (start !== scrolledTo && !isInView(start))) scrollToMatch(first);
    scrolledTo = start;
    return { found: true, complete };
  };

  const run = (attempt: number) => {
    if (isOver()) return;
    let result = { found: false, complete: false };
    try {
      result = locateOnce();
    } catch {
      // The page is in the middle of something; the next attempt may fare better.
    }
    if (result.found) {
      ensureGuard();
      post(true);
    }
    const delay = RETRY_DELAYS[attempt];
    if (!result.complete && delay !== undefined) setTimeout(() => run(attempt + 1), delay);
    else post(false);
  };

  /** Paints again when the page has drawn its content anew. */
  const ensureGuard = () => {
    if (hasGuard || typeof MutationObserver !== 'function') return;
    hasGuard = true;
    let repaints = 0;
    let timer: ReturnType<typeof setTimeout>;
    const check = () => {
      if (isOver()) return observer.disconnect();
      if (highlightAlive()) return;
      repaints += 1;
      if (repaints > GUARD_MAX_REPAINTS) return observer.disconnect();
      scrolledTo = undefined;
      try {
        locateOnce();
      } catch {
        // As above.
      }
    };
    const observer = new MutationObserver(() => {
      if (isOver()) return observer.disconnect();
      clearTimeout(timer);
      timer = setTimeout(check, GUARD_DEBOUNCE_MS);
    });
    observer.observe(document.body, { childList: true, characterData: true, subtree: true });
    setTimeout(() => observer.disconnect(), GUARD_WINDOW_MS);
  };

  if (segments.length > 0) run(0);
  else post(false);
}

/** Takes the highlight away and ends every run. */
export function clear({ scrollToTop = false } = {}): void {
  startRun();
  clearOld();
  removeStyle();
  if (scrollToTop) window.scrollTo(0, 0);
}
