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
  /** Where the view begins; the reader may go on from there. */
  url: string;
  /** Runs at the end of every load. */
  injectedJavaScript: string;
  /** Takes what scripts post by `window.ReactNativeWebView.postMessage`. */
  onMessage: (text: string) => void;
  onLoadStart: (url: string) => void;
  /** From 0 to 1. */
  onProgress: (progress: number) => void;
  onLoadEnd: () => void;
  onNavigate: (page: { url: string; canGoBack: boolean }) => void;
  /** The server refused the page or a part of it. */
  onHttpError: (failure: { url: string; status: number }) => void;
  /** The page of this address could not be loaded, or the system has ended the one that shows. */
  onLost: (url?: string) => void;
}

/** Whether scripts run in every page, as a browser's frames don't allow. */
export const reachesEveryPage = true;

/** Whether scripts run in the page of this address. */
export function reachesPage(_url: string): boolean {
  return true;
}

/** A page of somebody else's, in which the reader may follow links but not leave the web. */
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
      // Addresses outside this list would be handed to other apps instead of being refused below.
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
      // The view's owner tells what went wrong.
      renderError={() => <></>}
    />
  );
}

const styles = StyleSheet.create({
  // A fully opaque web view is drawn above its siblings by some Android versions.
  page: { backgroundColor: 'transparent', opacity: 0.99 },
});
