import { createStore } from 'zustand';

import { isWebAddress } from '@/platform/web-pages/web-address';

import { extractHostname, isMainDocumentHttpError, isSameDocument } from './original-rules';

/** Delay of the message "not found": the page may still reload, and then contain the passage. */
const NOT_FOUND_DELAY_MS = 2000;

interface Visit {
  /** URL of the current page, which changes when the user follows links. '' if it isn't http(s). */
  shownUrl: string;
  canGoBack: boolean;
  /** Load progress, from 0 to 1. */
  progress: number;
  failed: boolean;
  /** Number of reloads. Part of the web view's key, so each reload creates a new one. */
  reloads: number;
}

const INITIAL_STATE = { shownUrl: '', canGoBack: false, progress: 0, failed: false };

/** Tracks the loading state of an original page and the search for a passage in it. */
export class PageVisit {
  readonly store = createStore<Visit>(() => ({ ...INITIAL_STATE, reloads: 0 }));
  private url = '';
  private isOpen = false;
  private isLoaded = false;
  private startedUrl = '';
  private readonly failedUrls = new Set<string>();
  /** Whether a search for a passage is running whose result the user hasn't seen yet. */
  private isLocating = false;
  private notFoundTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly onNotFound: () => void) {}

  /**
   * Called when the page is shown or hidden. If the user has left it by a link, or it has failed,
   * showing it again reloads it.
   */
  show(url: string, isOpen: boolean) {
    if (url !== this.url) this.reset(url);
    this.isOpen = isOpen && url !== '';
    const { shownUrl, failed } = this.store.getState();
    if (!this.isOpen) this.cancelNotFound();
    else if (failed || !isSameDocument(shownUrl, url)) this.reload();
  }

  reload() {
    this.reset(this.url);
    this.store.setState(({ reloads }) => ({ reloads: reloads + 1 }));
  }

  private reset(url: string) {
    this.url = url;
    this.isLoaded = false;
    this.startedUrl = '';
    this.failedUrls.clear();
    this.store.setState({ ...INITIAL_STATE, shownUrl: url });
  }

  /** Called with each request to locate a passage, or to show the page without one. */
  locate(hasPassage: boolean) {
    this.isLocating = hasPassage;
    this.cancelNotFound();
  }

  loadStarted(url: string) {
    this.cancelNotFound();
    // Following a link to another site ends the search.
    if (extractHostname(url) !== extractHostname(this.url)) this.isLocating = false;
    this.startedUrl = url;
    // react-native-webview may report a failed page before the start of its load.
    const failed = this.failedUrls.has(url);
    if (!failed) this.failedUrls.clear();
    this.store.setState({ failed });
  }

  progressed(progress: number) {
    this.isLoaded = progress >= 1;
    this.store.setState({ progress });
  }

  loadEnded() {
    this.isLoaded = true;
  }

  navigated({ url, canGoBack }: { url: string; canGoBack: boolean }) {
    // A page can navigate to a URL for another app, such as "sms:".
    this.store.setState({ shownUrl: isWebAddress(url) ? url : '', canGoBack });
  }

  /** The server responded with an error to the request for the page or for a resource in it. */
  httpFailed({ url, status }: { url: string; status: number }) {
    if (status >= 400) this.failedUrls.add(url);
    if (isMainDocumentHttpError(url, this.startedUrl, status)) this.loadFailed(url);
  }

  loadFailed(url = this.store.getState().shownUrl) {
    this.failedUrls.add(url);
    this.store.setState({ failed: true });
  }

  /** Called with the result that the locate script posts. */
  locateFinished(found: boolean) {
    if (!this.isLocating || this.store.getState().failed) return;
    if (found) {
      this.isLocating = false;
      this.cancelNotFound();
    } else if (this.isLoaded && this.isOpen) {
      this.cancelNotFound();
      this.notFoundTimer = setTimeout(() => {
        this.isLocating = false;
        this.onNotFound();
      }, NOT_FOUND_DELAY_MS);
    } else if (this.isLoaded) {
      this.isLocating = false;
    }
  }

  cancelNotFound() {
    clearTimeout(this.notFoundTimer);
  }
}
