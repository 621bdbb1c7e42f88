import type { BodyEvent } from '../protocol';

declare global {
  interface Window {
    ReactNativeWebView?: { postMessage: (text: string) => void };
  }
}

/** Tells the app what happened in the page. */
export function post(event: BodyEvent) {
  window.ReactNativeWebView?.postMessage(JSON.stringify(event));
}
