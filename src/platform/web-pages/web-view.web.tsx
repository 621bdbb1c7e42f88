import {
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
  type CSSProperties,
} from 'react';
import { StyleSheet, View } from 'react-native';

import { siteSandbox } from './site-sandbox';
import { isWebAddress } from './web-address';
import { addBridge, BRIDGE_HELLO } from './web-page-bridge';
import type { WebViewProps } from './web-view';

/** For pages given as `html`. Without `allow-same-origin`, they have no access to the app. */
const OWN_PAGE_SANDBOX = 'allow-scripts';

/**
 * Reports where the element is that has got the focus by the Tab key, but not again when the window
 * regains the focus.
 */
const REPORT_FOCUS_SCRIPT = `{
  let last;
  addEventListener('focusin', ({ target }) => {
    if (target === last) return;
    last = target;
    const { top, height } = target.getBoundingClientRect();
    if (target.matches(':focus-visible')) parent.postMessage({ focused: { top, height } }, '*');
  });
}`;

/** Scrolls to a part of an iframe. Safari doesn't do so when the focus moves inside the iframe. */
function scrollToPart(frame: HTMLElement, { top, height }: { top: number; height: number }) {
  const marker = document.createElement('div');
  marker.style.cssText = `position: absolute; top: ${top}px; height: ${height}px; width: 1px;`;
  frame.after(marker);
  marker.scrollIntoView({ block: 'nearest' });
  marker.remove();
}

export function WebView(props: WebViewProps) {
  const { source, style } = props;
  const [reloads, setReloads] = useState(0);
  const pageKey = 'html' in source ? source.html : source.uri;
  return (
    <View style={[styles.frame, style]}>
      {('html' in source || isWebAddress(source.uri)) && (
        // Mount a new iframe for each URL: navigating the old one would add an entry
        // to the app's history.
        <Frame
          {...props}
          key={`${reloads} ${pageKey}`}
          reload={() => setReloads((count) => count + 1)}
        />
      )}
    </View>
  );
}

function Frame({
  ref,
  source,
  colorScheme,
  scrollEnabled = true,
  renderLoading,
  onLoad,
  onMessage,
  injectedJavaScript,
  injectedJavaScriptBeforeContentLoaded,
  reload,
}: WebViewProps & { reload: () => void }) {
  const frame = useRef<HTMLIFrameElement>(null);
  const channel = useRef<MessagePort>(null);
  const [loaded, setLoaded] = useState(false);
  const [content] = useState(() =>
    'html' in source
      ? {
          sandbox: OWN_PAGE_SANDBOX,
          srcDoc: addBridge(source.html, {
            beforeContent: REPORT_FOCUS_SCRIPT + (injectedJavaScriptBeforeContentLoaded ?? ''),
            afterLoad: injectedJavaScript,
          }),
        }
      : { sandbox: siteSandbox(source.uri), src: source.uri },
  );

  const handleMessage = useEffectEvent((text: string) => onMessage?.(text));

  useLayoutEffect(() => {
    if (!content.srcDoc) return;
    // The bridge's script runs before any other script in the page, so the first
    // port is the bridge's.
    function connect({ source, data, ports }: MessageEvent) {
      const port = ports[0];
      if (source !== frame.current?.contentWindow || data !== BRIDGE_HELLO || !port) return;
      window.removeEventListener('message', connect);
      port.onmessage = (event) => handleMessage(String(event.data));
      channel.current = port;
    }
    function showFocus({ source, data }: MessageEvent) {
      if (!frame.current || source !== frame.current.contentWindow || !data?.focused) return;
      scrollToPart(frame.current, data.focused);
    }
    window.addEventListener('message', connect);
    window.addEventListener('message', showFocus);
    return () => {
      window.removeEventListener('message', connect);
      window.removeEventListener('message', showFocus);
      channel.current?.close();
    };
  }, [content]);

  useImperativeHandle(ref, () => ({
    injectJavaScript: (script) => channel.current?.postMessage(script),
    reload,
  }));

  return (
    <>
      <iframe
        {...content}
        ref={frame}
        title="正文"
        style={{ ...FRAME_STYLE, colorScheme }}
        scrolling={scrollEnabled ? undefined : 'no'}
        onLoad={() => {
          setLoaded(true);
          onLoad?.();
        }}
      />
      {!loaded && renderLoading && <View style={styles.cover}>{renderLoading()}</View>}
    </>
  );
}

const FRAME_STYLE: CSSProperties = {
  position: 'absolute',
  width: '100%',
  height: '100%',
  border: 'none',
};

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1, overflow: 'hidden' },
  cover: StyleSheet.absoluteFill,
});
