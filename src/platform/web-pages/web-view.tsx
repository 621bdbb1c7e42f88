import type { ReactElement, Ref } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { WebView as NativeWebView } from 'react-native-webview';

import { isWebAddress } from './web-address';

/** A web page, or HTML made by the app. */
export type WebViewSource = { uri: string } | { html: string };

export interface WebViewHandle {
  injectJavaScript(script: string): void;
  reload(): void;
}

export interface WebViewProps {
  ref?: Ref<WebViewHandle>;
  source: WebViewSource;
  style?: StyleProp<ViewStyle>;
  /** Sets the CSS `color-scheme` of the page. */
  colorScheme?: 'light' | 'dark';
  scrollEnabled?: boolean;
  /**
   * Whether a page made for wide screens is zoomed out until it fits. Has no effect in browsers.
   */
  scalesPageToFit?: boolean;
  /** Shown on top of the page until it has loaded. */
  renderLoading?: () => ReactElement;
  onLoad?: () => void;
  /**
   * Receives what the page sends by `window.ReactNativeWebView.postMessage`. In browsers, only a
   * page given as `html` can send messages.
   */
  onMessage?: (text: string) => void;
  /** Runs after each load. In browsers, it only runs in pages given as `html`. */
  injectedJavaScript?: string;
  /** Runs before the page's own scripts. In browsers, it only runs in pages given as `html`. */
  injectedJavaScriptBeforeContentLoaded?: string;
}

const NO_INSETS = { top: 0, left: 0, bottom: 0, right: 0 };

/** Loads only http(s) URLs and HTML. Other URLs show an empty view. */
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
  const isLoadable = 'html' in source || isWebAddress(source.uri);
  const styleScript = pageStyleScript(colorScheme, scrollEnabled);
  return (
    <View style={[styles.frame, style]}>
      {isLoadable && (
        <NativeWebView
          ref={ref as Ref<NativeWebView>}
          source={source}
          style={styles.page}
          // Links may open any web page, but no other app. react-native-webview opens URLs outside
          // this list in other apps, so allow all here and filter them below.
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
          // Hide react-native-webview's English error view. The system's localized
          // error page is behind it.
          renderError={() => <></>}
          onLoad={onLoad}
          onMessage={onMessage && (({ nativeEvent }) => onMessage(nativeEvent.data))}
          // Apply `styleScript` again after the load: on Android, the early script sometimes
          // runs in the old page.
          injectedJavaScript={styleScript + injectedJavaScript}
          injectedJavaScriptBeforeContentLoaded={
            styleScript + injectedJavaScriptBeforeContentLoaded
          }
        />
      )}
    </View>
  );
}

/**
 * A script that sets the page's colour scheme and, if `scrollEnabled` is false, switches its
 * scrolling off. react-native-webview ignores `scrollEnabled` on Android, so the page's CSS has to
 * do it.
 */
function pageStyleScript(colorScheme: WebViewProps['colorScheme'], scrollEnabled: boolean): string {
  const rules = [
    colorScheme && `color-scheme: ${colorScheme};`,
    !scrollEnabled && 'overflow: hidden !important;',
  ].filter(Boolean);
  if (rules.length === 0) return '';
  return `try {
  document.documentElement.style.cssText += ';${rules.join(' ')}';
} catch {}
`;
}

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1, overflow: 'hidden' },
  page: { backgroundColor: 'transparent' },
  cover: StyleSheet.absoluteFill,
});
