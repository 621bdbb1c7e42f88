import { StyleSheet } from 'react-native';

import { WebView, type WebViewProps } from '@/platform/web-pages/web-view';

type CrossPlatformWebViewProps = Omit<WebViewProps, 'colorScheme' | 'scalesPageToFit'> & {
  /** Forces the page into this colour scheme. */
  forceColorScheme?: 'light' | 'dark';
};

/** Sets the two CSS variables from which the product's own pages take their colours. */
function schemeScript(scheme: 'light' | 'dark') {
  const [background, text] = scheme === 'dark' ? ['#222', 'white'] : ['white', 'black'];
  return `try {
  const { style } = document.documentElement;
  style.setProperty('--bg-color', '${background}');
  style.setProperty('--text-color', '${text}');
} catch {}
`;
}

/** The web view for all pages that are loaded from a URL. */
export function CrossPlatformWebView({
  forceColorScheme,
  style,
  injectedJavaScript = '',
  injectedJavaScriptBeforeContentLoaded = '',
  ...props
}: CrossPlatformWebViewProps) {
  const schemeColors = forceColorScheme ? schemeScript(forceColorScheme) : '';
  return (
    <WebView
      {...props}
      style={[style, styles.page]}
      scalesPageToFit={false}
      colorScheme={forceColorScheme}
      injectedJavaScriptBeforeContentLoaded={schemeColors + injectedJavaScriptBeforeContentLoaded}
      injectedJavaScript={schemeColors + injectedJavaScript}
    />
  );
}

const styles = StyleSheet.create({
  // `opacity` is below 1 because some Android versions draw a fully opaque web view above its
  // siblings.
  page: { backgroundColor: 'transparent', opacity: 0.99 },
});
