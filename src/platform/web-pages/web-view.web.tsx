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
            beforeContent: injectedJavaScriptBeforeContentLoaded,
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
    window.addEventListener('message', connect);
    return () => {
      window.removeEventListener('message', connect);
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
