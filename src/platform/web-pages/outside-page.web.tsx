import { useEffect, useEffectEvent, useImperativeHandle, useRef, type CSSProperties } from 'react';

import { STAND_IN_SERVER } from '@/settings';

import type { OutsidePageProps } from './outside-page';
import { siteSandbox } from './site-sandbox';
import { BRIDGE_HELLO } from './web-page-bridge';

export const canScriptEveryPage = false;

/**
 * Browsers don't let the app run scripts in an iframe of another origin, unless that page allows
 * it. Only the pages of the stand-in server (`server/`) do.
 */
export function canScriptPage(url: string): boolean {
  return URL.canParse(url) && new URL(url).origin === new URL(STAND_IN_SERVER).origin;
}

const URL_REPORT = 'page_address';
const REPORT_URL_SCRIPT = `ReactNativeWebView.postMessage(
  JSON.stringify({ type: '${URL_REPORT}', url: location.href }),
)`;

function parseUrlReport(text: string): { url: string } | undefined {
  try {
    const message = JSON.parse(text);
    return message?.type === URL_REPORT ? message : undefined;
  } catch {
    return undefined;
  }
}

/** Sites that forbid iframes aren't shown, and the browser reports no error to the app. */
export function OutsidePage({
  ref,
  url,
  injectedJavaScript,
  onMessage,
  onLoadStart,
  onProgress,
  onLoadEnd,
  onNavigate,
  onLost,
}: OutsidePageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const channel = useRef<MessagePort>(null);

  const start = useEffectEvent(() => {
    onLoadStart(url);
    onProgress(0.3);
  });
  const handleMessage = useEffectEvent((text: string) => {
    const page = parseUrlReport(text);
    if (!page) return onMessage(text);
    onLoadStart(page.url);
    // The browser's back button goes back through the iframe's pages first.
    onNavigate({ url: page.url, canGoBack: false });
  });
  useEffect(() => {
    start();
    // Each page of the stand-in server that opens in the iframe sends its own port, before it has
    // loaded.
    const connect = ({ source, data, ports: [port] }: MessageEvent) => {
      if (source !== frame.current?.contentWindow || data !== BRIDGE_HELLO || !port) return;
      channel.current?.close();
      channel.current = port;
      port.onmessage = (event) => handleMessage(String(event.data));
      port.postMessage(REPORT_URL_SCRIPT);
    };
    window.addEventListener('message', connect);
    return () => {
      window.removeEventListener('message', connect);
      channel.current?.close();
    };
  }, []);

  useImperativeHandle(ref, () => ({
    injectJavaScript: (script) => channel.current?.postMessage(script),
    goBack: () => {},
  }));

  return (
    <iframe
      ref={frame}
      title="原文"
      src={url}
      sandbox={siteSandbox(url)}
      style={FRAME_STYLE}
      onLoad={() => {
        // Safari delivers the page's port just after this event.
        setTimeout(() => {
          if (!frame.current) return;
          onProgress(1);
          onLoadEnd();
          if (channel.current) channel.current.postMessage(injectedJavaScript);
          // The stand-in server's pages send a port before they have loaded. Without one, the load
          // has failed.
          else if (canScriptPage(url) || !URL.canParse(url)) onLost();
        });
      }}
    />
  );
}

const FRAME_STYLE: CSSProperties = { width: '100%', height: '100%', border: 'none' };
