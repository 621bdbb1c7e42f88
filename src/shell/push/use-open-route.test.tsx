import { act } from '@testing-library/react-native';
import { type Href, router, Stack, Tabs } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { useEffect } from 'react';

import ModalsLayout from '@/app/(modals)/_layout';
import { useRedirectWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { redirectSystemPath } from '@/shell/intents/redirect-system-path';
import { useBackButton } from '@/ui/use-back-button';

import { useOpenRoute } from './use-open-route';

let app: ReturnType<typeof renderRouter>;
let openRoute: (route: string) => void;
const closeSheet = jest.fn();

function Root() {
  const open = useOpenRoute();
  useEffect(() => {
    openRoute = open;
  });
  useBackButton(true, closeSheet);
  return <Stack />;
}

const Empty = () => null;

let isLoggedIn = true;
function AccountScreen() {
  useRedirectWhenFocused(!isLoggedIn, () => router.dismissTo('/'));
  return null;
}

beforeEach(() => {
  app = renderRouter({
    _layout: { unstable_settings: { anchor: '(tabs)' }, default: Root },
    '(tabs)/_layout': () => <Tabs />,
    '(tabs)/index': Empty,
    '(tabs)/discover': Empty,
    '(article)/_layout': () => <Stack />,
    '(article)/article-detail': Empty,
    '(article)/original-web': Empty,
    '(settings)/_layout': () => <Stack />,
    '(settings)/nickname': AccountScreen,
    '(modals)/_layout': ModalsLayout,
    '(modals)/login': Empty,
  });
});

test('a notification can switch from one tab to another', () => {
  act(() => openRoute('/(tabs)/discover'));
  expect(app.getPathname()).toBe('/discover');
  act(() => openRoute('/(tabs)'));
  expect(app.getPathname()).toBe('/');
});

test('a tab closes every screen above the tabs', () => {
  for (const route of ['/article-detail', '/original-web', '/article-detail'] as const) {
    act(() => router.push(route));
  }
  act(() => openRoute('/(tabs)/discover'));
  expect(app.getPathname()).toBe('/discover');
  expect(router.canDismiss()).toBe(false);
});

test('any other screen is pushed on top', () => {
  act(() => openRoute('/article-detail?id=1'));
  expect(app.getPathnameWithParams()).toBe('/article-detail?id=1');
  act(() => router.back());
  expect(app.getPathname()).toBe('/');
});

test('a notification and a link close open overlays', () => {
  act(() => openRoute('/article-detail'));
  expect(closeSheet).toHaveBeenCalledTimes(1);
  redirectSystemPath({ path: '/article-detail' });
  expect(closeSheet).toHaveBeenCalledTimes(2);
});

test.each([[], ['/article-detail']] as const)(
  'an open login closes first, also one below %s',
  (...above) => {
    act(() => router.push('/login'));
    for (const route of above) act(() => router.push(route));
    act(() => openRoute('/original-web'));
    expect(app.getPathname()).toBe('/original-web');
    for (const route of [...above, '/']) {
      act(() => router.back());
      expect(app.getPathname()).toBe(route);
    }
  },
);

test('a tab route closes an open login, also the second time', () => {
  for (const [route, path] of [
    ['/(tabs)/discover', '/discover'],
    ['/(tabs)', '/'],
  ] as const) {
    act(() => router.push('/login'));
    act(() => openRoute(route));
    expect(app.getPathname()).toBe(path);
  }
});

test('a page that goes home when its login closes does not close the screen that a link opens', () => {
  act(() => router.push('/nickname' as Href));
  isLoggedIn = false;
  act(() => router.push('/login'));
  act(() => openRoute('/article-detail'));
  act(() => jest.runOnlyPendingTimers());
  expect(app.getPathname()).toBe('/article-detail');
  act(() => router.back());
  act(() => jest.runOnlyPendingTimers());
  expect(app.getPathname()).toBe('/');
});
