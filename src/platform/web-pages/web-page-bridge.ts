/** What a page of ours says to the frame around it, with its end of the channel. */
export const BRIDGE_HELLO = 'web-view-bridge';

interface PageScripts {
  beforeContent?: string;
  afterLoad?: string;
}

/**
 * Gives an HTML page the object through which pages in a phone's web view talk to the app, and runs
 * the scripts that the app injects. The page's origin is opaque: the channel is its only way out.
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
  parent.postMessage(${literal(BRIDGE_HELLO)}, '*', [port2]);
  run(${literal(beforeContent)});
  window.addEventListener('load', () => run(${literal(afterLoad)}));
})();</script>`;
  // Anything before the doctype would put the page into quirks mode.
  return html.replace(/^(\s*<!doctype[^>]*>)?/i, (doctype) => doctype + bridge);
}

/** A text as it may stand in a script element, which the first closing tag would end. */
function literal(text: string): string {
  return JSON.stringify(text).replaceAll('<', '\\u003c');
}
