import type { PageViewProps } from './page-view';
import { WebView } from './web-view';

/** The iframe has no access to the app's origin, see `web-page-bridge`. */
export function PageView({ ref, html, onLoadEnd, onMessage }: PageViewProps) {
  return (
    <WebView
      ref={ref}
      source={{ html }}
      scrollEnabled={false}
      onLoad={onLoadEnd}
      onMessage={onMessage}
    />
  );
}
