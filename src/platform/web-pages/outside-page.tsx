import type { Ref } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

import { isWebAddress } from './web-address';

export interface OutsidePageHandle {
  injectJavaScript(script: string): void;
  goBack(): void;
}

export interface OutsidePageProps {
  ref?: Ref<OutsidePageHandle>;
  /** The first page. The user can follow links from there. */
  url: string;
  /** Runs after each page load, if `canScriptPage` is true for the page. */
  injectedJavaScript: string;
  /** Receives what scripts send by `window.ReactNativeWebView.postMessage`. */
  onMessage: (text: string) => void;
  onLoadStart: (url: string) => void;
  /** From 0 to 1. */
  onProgress: (progress: number) => void;
  onLoadEnd: () => void;
  onNavigate: (page: { url: string; canGoBack: boolean }) => void;
  /** The server returned an HTTP error for the page. Never called in browsers. */
  onHttpError: (failure: { url: string; status: number }) => void;
  /**
   * On phones, called with the `url` of a page that couldn't be loaded, or without a `url` if the
   * page's process has crashed or the system has ended it. In browsers, called without a `url` if
   * the first page couldn't be loaded, but only if its URL is invalid or `canScriptPage` is true.
   */
  onLost: (url?: string) => void;
}

/** Whether the app can run scripts in every page. Browsers don't allow that in an iframe. */
export const canScriptEveryPage = true;

/** Always true on phones. In browsers, it depends on the page. */
export function canScriptPage(_url: string): boolean {
  return true;
}

/** A third-party web page. The user can follow links, but only to other web pages. */
export function OutsidePage({
  ref,
  url,
  injectedJavaScript,
  onMessage,
  onLoadStart,
  onProgress,
  onLoadEnd,
  onNavigate,
  onHttpError,
  onLost,
}: OutsidePageProps) {
  return (
    <WebView
      ref={ref as Ref<WebView>}
      source={{ uri: url }}
      style={styles.page}
      // react-native-webview opens URLs outside this list in other apps, so allow all here and
      // filter them below.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={(request) =>
        isWebAddress(request.url) || request.url.startsWith('about:')
      }
      setSupportMultipleWindows={false}
      javaScriptEnabled
      domStorageEnabled
      allowFileAccess={false}
      allowFileAccessFromFileURLs={false}
      allowUniversalAccessFromFileURLs={false}
      injectedJavaScript={injectedJavaScript}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onLoadStart={({ nativeEvent }) => onLoadStart(nativeEvent.url)}
      onLoadProgress={({ nativeEvent }) => onProgress(nativeEvent.progress)}
      onLoadEnd={onLoadEnd}
      onNavigationStateChange={onNavigate}
      onHttpError={({ nativeEvent }) =>
        onHttpError({ url: nativeEvent.url, status: nativeEvent.statusCode })
      }
      onError={({ nativeEvent }) => onLost(nativeEvent.url)}
      onRenderProcessGone={() => onLost()}
      onContentProcessDidTerminate={() => onLost()}
      // Hide react-native-webview's own error view. The parent shows the error.
      renderError={() => <></>}
    />
  );
}

const styles = StyleSheet.create({
  // On some Android devices, a fully opaque web view crashes the app.
  page: { backgroundColor: 'transparent', opacity: 0.99 },
});
