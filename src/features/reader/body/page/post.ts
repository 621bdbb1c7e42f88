import type { BodyEvent } from '@/features/reader/body/protocol';

declare global {
  interface Window {
    ReactNativeWebView?: { postMessage: (text: string) => void };
  }
}

/** Sends an event to the app. */
export function post(event: BodyEvent) {
  window.ReactNativeWebView?.postMessage(JSON.stringify(event));
}
