import { useState, type Ref } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

import type { WebViewHandle } from './web-view';

export interface PageViewProps {
  ref?: Ref<WebViewHandle>;
  /** The page's HTML. Only the first value is used: change the page by injected scripts later. */
  html: string;
  onLoadEnd?: () => void;
  /** Receives what the page sends by `window.ReactNativeWebView.postMessage`. */
  onMessage: (text: string) => void;
  /**
   * The page's process crashed, or the system ended it to save memory. The view is dead then: mount
   * a new one. Browsers never report this.
   */
  onLost: (crashed: boolean) => void;
}

/**
 * Shows HTML made by the app, as large as the parent view. The page doesn't scroll or navigate, and
 * ignores the system's font size.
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
      // react-native-webview opens URLs outside this list in other apps, so allow all here and
      // filter them below.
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
