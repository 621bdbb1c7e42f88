/*
 * Installs a handle that ignores its commands, then posts ready, so the handle exists before that
 * message goes out.
 */
import type { BodyCommand, BodyEvent } from '../protocol';

declare global {
  interface Window {
    ReactNativeWebView?: { postMessage: (text: string) => void };
    __twBody?: { handle: (command: BodyCommand) => void };
  }
}

const post = (event: BodyEvent) => window.ReactNativeWebView?.postMessage(JSON.stringify(event));

window.__twBody = { handle() {} };
post({ type: 'ready' });
