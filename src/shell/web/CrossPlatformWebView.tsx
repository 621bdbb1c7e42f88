import { StyleSheet } from 'react-native';

import { WebView, type WebViewProps } from '@/platform/web-pages/web-view';

type CrossPlatformWebViewProps = Omit<WebViewProps, 'colorScheme' | 'scalesPageToFit'> & {
  /** The colour scheme that the page is told to use. */
  forceColorScheme?: 'light' | 'dark';
};

/** Sets the two colours that the product's own pages draw themselves with. */
function schemeScript(scheme: 'light' | 'dark') {
  const [background, text] = scheme === 'dark' ? ['#222', 'white'] : ['white', 'black'];
  return `try {
  const { style } = document.documentElement;
  style.setProperty('--bg-color', '${background}');
  style.setProperty('--text-color', '${text}');
} catch {}
`;
}

/** The one view for pages that are loaded by address. */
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
  // A fully opaque web view is drawn above its siblings by some Android versions.
  page: { backgroundColor: 'transparent', opacity: 0.99 },
});
