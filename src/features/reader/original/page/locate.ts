import { findPassage, pickSegments } from './find-passage';
import {
  applyHighlight,
  clearOld,
  highlightAlive,
  isInView,
  removeStyle,
  scrollToMatch,
} from './highlight';
import { toNodePieces, readPage } from './page-text';
import { trackSounds } from './sounds';

export { silence } from './sounds';

// This script runs inside an original page, next to the page's own scripts. Its only global names
// are the number of its runs and the set of playing audio and video elements.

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

/** Cancels all earlier runs. The returned function reports whether this run was cancelled, too. */
function startRun(): () => boolean {
  const token = (window.__twLocateToken ?? 0) + 1;
  window.__twLocateToken = token;
  return () => window.__twLocateToken !== token;
}

/** Highlights a passage, scrolls to it, and posts once whether any part of it was found. */
export function locate(passage: string): void {
  const isCancelled = startRun();
  const segments = pickSegments(passage);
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
    const pieces = matches.map((match) => toNodePieces(page, match));
    const [first] = pieces;
    const start = first?.[0]?.node;
    if (!start) return { found: false, complete: false };
    applyHighlight(pieces);
    // Content that loaded since the last attempt may show that the passage is somewhere else.
    if (!scrolledTo || (start !== scrolledTo && !isInView(start))) scrollToMatch(first);
    scrolledTo = start;
    return { found: true, complete };
  };

  const run = (attempt: number) => {
    if (isCancelled()) return;
    let result = { found: false, complete: false };
    try {
      result = locateOnce();
    } catch {
      // The page may be changing right now. The next attempt may succeed.
    }
    if (result.found) {
      ensureGuard();
      post(true);
    }
    const delay = RETRY_DELAYS[attempt];
    if (!result.complete && delay !== undefined) setTimeout(() => run(attempt + 1), delay);
    else post(false);
  };

  /** Restores the highlight after the page has re-rendered its content. */
  const ensureGuard = () => {
    if (hasGuard || typeof MutationObserver !== 'function') return;
    hasGuard = true;
    let repaints = 0;
    let timer: ReturnType<typeof setTimeout>;
    const check = () => {
      if (isCancelled()) return observer.disconnect();
      if (highlightAlive()) return;
      repaints += 1;
      if (repaints > GUARD_MAX_REPAINTS) return observer.disconnect();
      scrolledTo = undefined;
      try {
        locateOnce();
      } catch {
        // The page may be changing right now. The next mutation triggers another check.
      }
    };
    const observer = new MutationObserver(() => {
      if (isCancelled()) return observer.disconnect();
      clearTimeout(timer);
      timer = setTimeout(check, GUARD_DEBOUNCE_MS);
    });
    observer.observe(document.body, { childList: true, characterData: true, subtree: true });
    setTimeout(() => observer.disconnect(), GUARD_WINDOW_MS);
  };

  if (segments.length > 0) run(0);
  else post(false);
}

/** Removes the highlight and cancels all runs. */
export function clear({ scrollToTop = false } = {}): void {
  startRun();
  clearOld();
  removeStyle();
  if (scrollToTop) window.scrollTo(0, 0);
}
