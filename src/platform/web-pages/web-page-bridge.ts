/** The message by which a page sends its `MessagePort` to the parent window. */
export const BRIDGE_HELLO = 'web-view-bridge';

interface PageScripts {
  beforeContent?: string;
  afterLoad?: string;
}

/**
 * Adds `window.ReactNativeWebView` to an HTML page, as react-native-webview does on phones, and
 * runs the scripts that the app injects. The page's origin differs from the app's, so the two can
 * only exchange messages. They do so through a `MessagePort`.
 */
export function addBridge(html: string, { beforeContent = '', afterLoad = '' }: PageScripts) {
  const bridge = `<script>(() => {
  const { port1, port2 } = new MessageChannel();
  const run = (code) => {
    const script = document.createElement('script');
    script.textContent = code;
    document.documentElement.append(script);
    script.remove();
  };
  window.ReactNativeWebView = { postMessage: (text) => port1.postMessage(String(text)) };
  port1.onmessage = ({ data }) => run(data);
  parent.postMessage(${toStringLiteral(BRIDGE_HELLO)}, '*', [port2]);
  run(${toStringLiteral(beforeContent)});
  window.addEventListener('load', () => run(${toStringLiteral(afterLoad)}));
})();</script>`;
  // A script before the doctype would put the page into quirks mode.
  return html.replace(/^(\s*<!doctype[^>]*>)?/i, (doctype) => doctype + bridge);
}

/** A JavaScript string literal without "<", because `</script>` would end the script element. */
function toStringLiteral(text: string): string {
  return JSON.stringify(text).replaceAll('<', '\\u003c');
}
