import { useState, type Ref } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

import type { WebViewHandle } from './web-view';

export interface PageViewProps {
  ref?: Ref<WebViewHandle>;
  /** The page's whole text. Only the first one counts: later changes go in by scripts. */
  html: string;
  onLoadEnd?: () => void;
  /** Takes what the page posts by `window.ReactNativeWebView.postMessage`. */
  onMessage: (text: string) => void;
  /**
   * The page's process crashed, or the system ended it to save memory. The view is dead then: mount a
   * new one. Browsers never report this.
   */
  onLost: (crashed: boolean) => void;
}

/**
 * A page of the app's own making, as large as its parent. It never scrolls itself, nothing leads it
 * elsewhere, and its text keeps its size whatever the system's font size is.
 */
export function PageView({ ref, html, onLoadEnd, onMessage, onLost }: PageViewProps) {
  const [source] = useState({ html });
  return (
    <WebView
      onRenderProcessGone={({ nativeEvent }) => onLost(nativeEvent.didCrash)}
      onContentProcessDidTerminate={() => onLost(false)}
      ref={ref as Ref<WebView>}
      source={source}
      style={styles.page}
      // Addresses outside this list would be opened in other apps instead of being refused below.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url }) => url.startsWith('about:')}
      setSupportMultipleWindows={false}
      domStorageEnabled={false}
      allowFileAccess={false}
      textZoom={100}
      scrollEnabled={false}
      nestedScrollEnabled={false}
      overScrollMode="never"
      showsVerticalScrollIndicator={false}
      showsHorizontalScrollIndicator={false}
      androidLayerType="none"
      automaticallyAdjustContentInsets={false}
      contentInsetAdjustmentBehavior="never"
      onLoadEnd={onLoadEnd}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
    />
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: 'transparent' } });
