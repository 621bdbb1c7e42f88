import type { ReactElement, Ref } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { WebView as NativeWebView } from 'react-native-webview';

import { isWebAddress } from './web-address';

/** A page of the web, or a page of the app's own making. */
export type WebViewSource = { uri: string } | { html: string };

export interface WebViewHandle {
  injectJavaScript(script: string): void;
  reload(): void;
}

export interface WebViewProps {
  ref?: Ref<WebViewHandle>;
  source: WebViewSource;
  style?: StyleProp<ViewStyle>;
  /** The scheme that the page is asked to use. */
  colorScheme?: 'light' | 'dark';
  scrollEnabled?: boolean;
  /** Whether a phone zooms a page that was made for wide screens out until it fits. */
  scalesPageToFit?: boolean;
  /** Drawn over the page until it has loaded. */
  renderLoading?: () => ReactElement;
  onLoad?: () => void;
  /** Takes what the page posts by `window.ReactNativeWebView.postMessage`. */
  onMessage?: (text: string) => void;
  /** Runs after each load. A browser runs scripts only in pages of the app's own making. */
  injectedJavaScript?: string;
  /** Runs before the page's own scripts, else as above. */
  injectedJavaScriptBeforeContentLoaded?: string;
}

const NO_INSETS = { top: 0, left: 0, bottom: 0, right: 0 };

/** Loads http and https addresses only; every other one shows an empty view. */
export function WebView({
  ref,
  source,
  style,
  colorScheme,
  scrollEnabled = true,
  scalesPageToFit = true,
  renderLoading,
  onLoad,
  onMessage,
  injectedJavaScript = '',
  injectedJavaScriptBeforeContentLoaded = '',
}: WebViewProps) {
  const loads = 'html' in source || isWebAddress(source.uri);
  const looks = pageLooks(colorScheme, scrollEnabled);
  return (
    <View style={[styles.frame, style]}>
      {loads && (
        <NativeWebView
          ref={ref as Ref<NativeWebView>}
          source={source}
          style={styles.page}
          // The page may lead anywhere on the web, but neither into the app nor into other apps.
          originWhitelist={['*']}
          onShouldStartLoadWithRequest={({ url }) => isWebAddress(url) || url.startsWith('about:')}
          setSupportMultipleWindows={false}
          scrollEnabled={scrollEnabled}
          showsVerticalScrollIndicator={scrollEnabled}
          scalesPageToFit={scalesPageToFit}
          automaticallyAdjustContentInsets={false}
          contentInsetAdjustmentBehavior="never"
          contentInset={NO_INSETS}
          startInLoadingState={Boolean(renderLoading)}
          renderLoading={() => <View style={styles.cover}>{renderLoading?.()}</View>}
          // The system's own error page, which lies below, says more in the reader's language.
          renderError={() => <></>}
          onLoad={onLoad}
          onMessage={onMessage && (({ nativeEvent }) => onMessage(nativeEvent.data))}
          // The early script sometimes runs while the old page is still there.
          injectedJavaScript={looks + injectedJavaScript}
          injectedJavaScriptBeforeContentLoaded={looks + injectedJavaScriptBeforeContentLoaded}
        />
      )}
    </View>
  );
}

/** The page itself must hold still: Android's web view has no switch for its scrolling. */
function pageLooks(colorScheme: WebViewProps['colorScheme'], scrollEnabled: boolean): string {
  const looks = [
    colorScheme && `color-scheme: ${colorScheme};`,
    !scrollEnabled && 'overflow: hidden !important;',
  ].filter(Boolean);
  if (looks.length === 0) return '';
  return `try {
  document.documentElement.style.cssText += ';${looks.join(' ')}';
} catch {}
`;
}

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1, overflow: 'hidden' },
  page: { backgroundColor: 'transparent' },
  cover: StyleSheet.absoluteFill,
});
