import {
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
  type CSSProperties,
} from 'react';

import { STAND_IN_SERVER } from '@/settings';

import type { OutsidePageProps } from './outside-page';
import { siteSandbox } from './site-sandbox';
import { BRIDGE_HELLO } from './web-page-bridge';

export const reachesEveryPage = false;

const OPEN_ORIGIN = new URL(STAND_IN_SERVER).origin;

/** A browser lets no script into a framed page but one that asks for it, as the stand-in server's do. */
export function reachesPage(url: string): boolean {
  return URL.canParse(url) && new URL(url).origin === OPEN_ORIGIN;
}

const REPORT = 'page_address';
const REPORT_ADDRESS = `ReactNativeWebView.postMessage(JSON.stringify({
  type: '${REPORT}', url: location.href, canGoBack: Boolean(window.navigation?.canGoBack),
}))`;

function readReport(text: string): { url: string; canGoBack: boolean } | undefined {
  try {
    const message = JSON.parse(text);
    return message?.type === REPORT ? message : undefined;
  } catch {
    return undefined;
  }
}

/** Pages that permit no frame stay empty, and nothing tells of it. */
export function OutsidePage({
  ref,
  url,
  injectedJavaScript,
  onMessage,
  onLoadStart,
  onProgress,
  onLoadEnd,
  onNavigate,
}: OutsidePageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const channel = useRef<MessagePort>(null);

  const [loads, setLoads] = useState(0);

  const start = useEffectEvent(() => {
    onLoadStart(url);
    onProgress(0.3);
  });
  useEffect(() => start(), []);

  const hear = useEffectEvent((text: string) => {
    const page = readReport(text);
    if (page) onNavigate(page);
    else onMessage(text);
  });
  const finish = useEffectEvent((port: MessagePort) => {
    onProgress(1);
    onLoadEnd();
    if (!reachesPage(url)) return;
    frame.current?.contentWindow?.postMessage(BRIDGE_HELLO, OPEN_ORIGIN, [port]);
    channel.current?.postMessage(REPORT_ADDRESS);
    channel.current?.postMessage(injectedJavaScript);
  });
  useEffect(() => {
    if (loads === 0) return;
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = ({ data }) => hear(String(data));
    channel.current = port1;
    finish(port2);
    return () => port1.close();
  }, [loads]);

  useImperativeHandle(ref, () => ({
    injectJavaScript: (script) => channel.current?.postMessage(script),
    goBack: () => channel.current?.postMessage('history.back()'),
  }));

  return (
    <iframe
      ref={frame}
      src={url}
      sandbox={siteSandbox(url)}
      style={FRAME_STYLE}
      onLoad={() => setLoads((count) => count + 1)}
    />
  );
}

const FRAME_STYLE: CSSProperties = { width: '100%', height: '100%', border: 'none' };
