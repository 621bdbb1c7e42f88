import { render } from '@testing-library/react-native';
import { WebView as NativeWebView } from 'react-native-webview';

import { addBridge } from './web-page-bridge';
import { WebView } from './web-view';

test.each([
  ['https://example.com/a', 1],
  ['HTTP://example.com', 1],
  ['javascript:alert(1)', 0],
  [' javascript:alert(1)//https://example.com', 0],
  ['file:///etc/hosts', 0],
  ['data:text/html,x', 0],
  ['//example.com', 0],
  ['', 0],
])('the URL %j renders %i web views', (uri, pages) => {
  const view = render(<WebView source={{ uri }} />);
  expect(view.UNSAFE_queryAllByType(NativeWebView)).toHaveLength(pages);
});

test('the bridge script is added after the doctype, and injected scripts can’t end it early', () => {
  const page = addBridge('\n<!DOCTYPE html><script>own()</script>', {
    beforeContent: 'show("</script><b>")',
  });
  expect(page).toMatch(/^\n<!DOCTYPE html><script>[^]*<\/script><script>own\(\)<\/script>$/);
  expect(page.match(/<\/script>/g)).toHaveLength(2);
  expect(addBridge('<p>text', {})).toMatch(/^<script>[^]*<\/script><p>text$/);
});
