import { createStore } from 'zustand';

import { isWebAddress } from '@/platform/web-pages/web-address';

import { extractHostname, isMainDocumentHttpError, isSameDocument } from './original-rules';

const NOT_FOUND_DELAY = 2000;

interface Visit {
  /** The page that the reader is on, after following links perhaps; '' until one is known. */
  shownUrl: string;
  canGoBack: boolean;
  /** Of the load, from 0 to 1. */
  progress: number;
  /** The page could not be shown. */
  failed: boolean;
  /** Counts the times that the page was begun anew. */
  reloads: number;
}

const AT_START = { shownUrl: '', canGoBack: false, progress: 0, failed: false };

/** What became of an original page and of the search for a passage in it. */
export class PageVisit {
  readonly store = createStore<Visit>(() => ({ ...AT_START, reloads: 0 }));
  private url = '';
  private isOpen = false;
  private isLoaded = false;
  private startedUrl = '';
  /** Addresses that could not be loaded. */
  private readonly failures = new Set<string>();
  /** A passage is looked for, and the reader has not been told yet how it went. */
  private isLocating = false;
  private notFoundTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly onNotFound: () => void) {}

  /** The host shows or hides the page. Whoever left it by a link finds the asked page again. */
  show(url: string, isOpen: boolean) {
    if (url !== this.url) this.begin(url);
    this.isOpen = isOpen && url !== '';
    const { shownUrl, failed } = this.store.getState();
    if (!this.isOpen) this.cancelNotFound();
    else if (failed || !isSameDocument(shownUrl, url)) this.reload();
  }

  reload() {
    this.begin(this.url);
    this.store.setState(({ reloads }) => ({ reloads: reloads + 1 }));
  }

  private begin(url: string) {
    this.url = url;
    this.isLoaded = false;
    this.startedUrl = '';
    this.failures.clear();
    this.store.setState({ ...AT_START, shownUrl: url });
  }

  /** A new request to find a passage, or to show the page without one. */
  locate(hasAnchor: boolean) {
    this.isLocating = hasAnchor;
    this.cancelNotFound();
  }

  loadStarted(url: string) {
    this.cancelNotFound();
    // Whoever leaves the site has given the passage up.
    if (extractHostname(url) !== extractHostname(this.url)) this.isLocating = false;
    this.startedUrl = url;
    // Phones tell of a failure before they tell that the load has started.
    const failed = this.failures.has(url);
    if (!failed) this.failures.clear();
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
    // A page can lead to an address that another app would open, as "sms:".
    this.store.setState({ shownUrl: isWebAddress(url) ? url : '', canGoBack });
  }

  /** The server refused the page or a part of it. */
  refused({ url, status }: { url: string; status: number }) {
    if (status >= 400) this.failures.add(url);
    if (isMainDocumentHttpError(url, this.startedUrl, status)) this.lost(url);
  }

  lost(url = this.store.getState().shownUrl) {
    this.failures.add(url);
    this.store.setState({ failed: true });
  }

  /** A script in the page has looked for the passage. */
  answered(found: boolean) {
    if (!this.isLocating || this.store.getState().failed) return;
    if (found) {
      this.isLocating = false;
      this.cancelNotFound();
    } else if (this.isLoaded && this.isOpen) {
      this.cancelNotFound();
      this.notFoundTimer = setTimeout(() => {
        this.isLocating = false;
        this.onNotFound();
      }, NOT_FOUND_DELAY);
    } else if (this.isLoaded) {
      this.isLocating = false;
    }
  }

  cancelNotFound() {
    clearTimeout(this.notFoundTimer);
  }
}
