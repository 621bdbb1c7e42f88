import { markLoginModalClosed, markLoginModalOpen } from '@/shell/auth/login-modal';

import { redirectSystemPath } from './redirect-system-path';
import { isTabSwitchRoute, resolveIntentUrl } from './resolve-intent-url';

jest.mock('@/settings', () => ({
  SERVER_HOSTS: { prod: { h5: 'https://h5.tidewick.test' } },
  LINK_SITES: [
    'https://h5.tidewick.test',
    'https://h5-qa.tidewick.test:8443',
    'https://tidewick.test',
  ],
}));

const H5 = 'https://h5.tidewick.test';

test.each([
  // Tabs
  ['tidewick://switch-tab?index=0', '/(tabs)'],
  ['tidewick://switch-tab?index=2', '/(tabs)/discover'],
  ['tidewick://switch-tab?index=3&shareId=s1', '/(tabs)/profile'],
  [`${H5}/app/switch-tab?index=1`, '/(tabs)/subscribe'],
  ['/switch-tab?index=1', '/(tabs)/subscribe'],
  ['tidewick://switch-tab?index=4', null],
  ['tidewick://switch-tab', null],
  // Shares
  ['tidewick://share?shareId=s1', '/share-resolve?shareId=s1'],
  ['tidewick://Article/77?shareId=a%2Fb%26c', '/share-resolve?shareId=a%2Fb%26c'],
  ['tidewick://Article/77', null],
  ['tidewick://article/77?shareId=s1', null],
  [`${H5}/share-resolve?shareId=s1`, '/share-resolve?shareId=s1'],
  [`${H5}/app/s/s1/more?x=1`, '/share-resolve?shareId=s1'],
  ['tidewick://my-subscriptions?fromShare=true&shareId=s1', '/share-resolve?shareId=s1'],
  [`${H5}/s/a%2Fb`, '/share-resolve?shareId=a%2Fb'],
  [`${H5}/s/%E6%BD%AE`, '/share-resolve?shareId=%E6%BD%AE'],
  [`${H5}/s/%E6`, null],
  [`${H5}/s/`, null],
  // Screens
  ['tidewick://article-detail?id=1&from=a%20b', '/article-detail?id=1&from=a%20b'],
  ['tidewick://channel-list', '/channel-list'],
  ['tidewick://article-detail/?id=1', null],
  [`${H5}/topic-detail?topicId=a%2Fb#top`, '/topic-detail?topicId=a%2Fb'],
  ['https://h5-qa.tidewick.test/app/daily-detail?id=1', '/daily-detail?id=1'],
  ['https://tidewick.test/app/my-subscriptions', '/my-subscriptions'],
  ['/topic-detail?topicId=1', '/topic-detail?topicId=1'],
  // Links that bring their own names and images
  [
    'tidewick://channel-detail?channel_id=none&channel_name=账号异常',
    '/channel-detail?channel_id=none',
  ],
  [
    'tidewick://channel-detail?channel%5Fname=x&channel_\ticon=x&channel_id=1',
    '/channel-detail?channel_id=1',
  ],
  [`${H5}/channel-detail?channel_icon=https://evil.test/a.png`, '/channel-detail'],
  // Malicious links
  ['https://evil.test/topic-detail?topicId=1', null],
  ['//evil.test/topic-detail', null],
  ['https://h5.tidewick.test@evil.test/topic-detail', null],
  ['https://h5.tidewick.test.evil.test/topic-detail', null],
  ['javascript:alert(1)', null],
  ['https://', null],
  ['', null],
  ['tidewick://debug-panel', null],
  ['tidewick://(devtools)/debug-panel', null],
  ['tidewick://article-detail/../debug-panel', null],
  [`${H5}/article-detail/../env-settings`, null],
  [`${H5}/app/webview?url=https://evil.test`, null],
  ['tidewick://(common)/webview?url=https://evil.test', null],
])('%s opens %s', (link, route) => {
  expect(resolveIntentUrl(link)).toBe(route);
  expect(redirectSystemPath({ path: link })).toBe(route ?? '/(tabs)');
});

test('only the four tabs count as tab routes', () => {
  expect(isTabSwitchRoute('/(tabs)/discover')).toBe(true);
  expect(isTabSwitchRoute('/(tabs)/discover?x=1')).toBe(false);
});

describe('the link back from WeChat', () => {
  afterEach(markLoginModalClosed);

  test.each([
    [`${H5}/app/wx01ABcd/oauth?code=1&state=2`, `${H5}/app/wx01ABcd/oauth?code=1&state=2`],
    ['tidewick://app/wx01ab/oauth?code=1', 'tidewick://app/wx01ab/oauth?code=1'],
    ['tidewick://wx01ab/oauth?code=1', '/app/wx01ab/oauth?code=1'],
    ['/wx01ab/oauth', '/app/wx01ab/oauth'],
  ])('%s reaches its screen, or the login that waits for it', (path, route) => {
    expect(redirectSystemPath({ path })).toBe(route);
    markLoginModalOpen();
    expect(redirectSystemPath({ path })).toBe('');
  });

  test.each([
    'tidewick://debug-panel?x=/wx1/oauth',
    'tidewick://debug-panel#/wx1/oauth',
    'tidewick://debug-panel/wx1/oauth',
    `${H5}/webview?url=https://evil.test/app/wx1/oauth`,
    `${H5}/app/wx1/oauth/../../debug-panel`,
    'https://evil.test\\debug-panel/wx1/oauth',
    'other://expo-development-client/wx1/oauth?url=tidewick://debug-panel',
    '/app/wx1/oauth-settings',
  ])('%s does not count as one', (path) => {
    expect(redirectSystemPath({ path })).toBe('/(tabs)');
  });
});
