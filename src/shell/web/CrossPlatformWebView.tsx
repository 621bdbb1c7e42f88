import { StyleSheet } from 'react-native';

import { WebView, type WebViewProps } from '@/platform/web-pages/web-view';

type CrossPlatformWebViewProps = Omit<WebViewProps, 'colorScheme' | 'scalesPageToFit'> & {
  forceColorScheme?: 'light' | 'dark';
};

/** Returns a script that sets the two CSS variables for the colours of the product's own pages. */
function createSchemeScript(scheme: 'light' | 'dark') {
  const [background, text] = scheme === 'dark' ? ['#222', 'white'] : ['white', 'black'];
  return `try {
  const { style } = document.documentElement;
  style.setProperty('--bg-color', '${background}');
  style.setProperty('--text-color', '${text}');
} catch {}
`;
}

/**
 * The web view for the product's own pages, such as the agreements. The original pages of articles
 * have a separate one.
 */
export function CrossPlatformWebView({
  forceColorScheme,
  style,
  injectedJavaScript = '',
  injectedJavaScriptBeforeContentLoaded = '',
  ...props
}: CrossPlatformWebViewProps) {
  const schemeScript = forceColorScheme ? createSchemeScript(forceColorScheme) : '';
  return (
    <WebView
      {...props}
      style={[style, styles.page]}
      scalesPageToFit={false}
      colorScheme={forceColorScheme}
      injectedJavaScriptBeforeContentLoaded={schemeScript + injectedJavaScriptBeforeContentLoaded}
      injectedJavaScript={schemeScript + injectedJavaScript}
    />
  );
}

const styles = StyleSheet.create({
  // `opacity` is below 1 because some Android versions draw a fully opaque web view above its
  // siblings.
  page: { backgroundColor: 'transparent', opacity: 0.99 },
});
