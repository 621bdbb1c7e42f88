import { act, fireEvent, render } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Dimensions } from 'react-native';

import { PageView } from '@/platform/web-pages/page-view';
import { ThemeContextProvider } from '@/ui/theme';

import { ArticleBodyWebView } from './ArticleBodyWebView';

const mockInject = jest.fn();
jest.mock('@/platform/web-pages/page-view', () => ({
  PageView: jest.fn(({ ref }) => {
    // eslint-disable-next-line @typescript-eslint/no-require-imports
    require('react').useImperativeHandle(ref, () => ({ injectJavaScript: mockInject }));
    return null;
  }),
}));

const sentTypes = () =>
  mockInject.mock.calls.map(([script]) => /"type":"(\w+)"/.exec(script as string)?.[1]);
const page = () => jest.mocked(PageView).mock.lastCall![0];
const post = (event: object) => act(() => page().onMessage(JSON.stringify(event)));

const onReady = jest.fn();
const body = (props: Partial<ComponentProps<typeof ArticleBodyWebView>> = {}) => (
  <ThemeContextProvider>
    <ArticleBodyWebView
      descriptionHtml=""
      initialTab={0}
      contentSettled={false}
      onReady={onReady}
      onSelectionChange={jest.fn()}
      onTabChange={jest.fn()}
      onLocate={jest.fn()}
      onImageTap={jest.fn()}
      onExpandChange={jest.fn()}
      onPlaceholderTap={jest.fn()}
      {...props}
    />
  </ThemeContextProvider>
);

test('sends the initial commands when the page is ready, and again after a reload', async () => {
  const view = render(body());
  await act(async () => {});
  await post({ type: 'ready' });
  expect(mockInject).not.toHaveBeenCalled();
  act(() => page().onLoadEnd!());
  expect(sentTypes()).toEqual(['init', 'set_theme', 'set_font_scale']);

  view.rerender(body({ fontScale: 1.5 }));
  expect(sentTypes().slice(3)).toEqual(['set_font_scale']);
  await post({ type: 'ready' });
  expect(sentTypes().slice(4)).toEqual(['init']);
  expect(mockInject.mock.lastCall![0]).toContain('"fontScale":1.5');
  expect(onReady).toHaveBeenCalledTimes(2);
});

test('is as high as the page, but at least as high as the window while content is loading', async () => {
  const view = render(body());
  await act(async () => {});
  const height = () => view.toJSON()!['props' as never]['style']['height'];
  const window = Dimensions.get('window').height;
  expect(height()).toBe(window);
  await post({ type: 'height', height: window + 100 });
  expect(height()).toBe(window + 100);
  await post({ type: 'height', height: 300 });
  expect(height()).toBe(window);
  view.rerender(body({ contentSettled: true }));
  expect(height()).toBe(300);
});

test('keeps its height while a page that the system ended is replaced', async () => {
  const view = render(
    body({ contentSettled: true, onReady: () => mockInject('{"type":"content"}') }),
  );
  await act(async () => {});
  const height = () => view.toJSON()!['props' as never]['style']['height'];
  act(() => page().onLoadEnd!());
  await post({ type: 'ready' });
  await post({ type: 'height', height: 5000 });
  act(() => page().onLost(false));
  mockInject.mockClear();
  await post({ type: 'ready' });
  await post({ type: 'height', height: 0 });
  expect(height()).toBe(5000);
  // The page shows nothing before `init`, so no height in between can be reported.
  expect(sentTypes()).toEqual(['content', 'init']);
});

test('reloads a page that the system ended, and shows a retry button after repeated losses', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  const view = render(body());
  await act(async () => {});
  const lose = (time: number, crashed: boolean) => {
    now.mockReturnValue(time);
    act(() => page().onLost(crashed));
    return view.queryByText('加载失败，点击重试');
  };
  expect(lose(0, false)).toBeNull();
  expect(lose(60_000, false)).toBeNull();
  expect(lose(61_000, false)).not.toBeNull();

  jest.mocked(PageView).mockClear();
  await act(async () => fireEvent.press(view.getByRole('button')));
  expect(PageView).toHaveBeenCalled();
  // Another page may have caused the first crash.
  expect(lose(600_000, true)).toBeNull();
  expect(lose(700_000, true)).not.toBeNull();
  now.mockRestore();
});

test('a loaded page that never reports that it is ready shows an error until it does', async () => {
  jest.useFakeTimers();
  const view = render(body());
  await act(async () => {});
  const error = () => view.queryByText('加载失败，点击重试');
  const wait = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));
  // A page that is only slow to load gets all the time it needs.
  wait(60);
  act(() => page().onLoadEnd!());
  wait(9);
  expect(error()).toBeNull();
  wait(2);
  expect(error()).not.toBeNull();
  await post({ type: 'ready' });
  expect(error()).toBeNull();

  // The page that replaces a lost one has to report it, too.
  act(() => page().onLost(false));
  act(() => page().onLoadEnd!());
  wait(11);
  await act(async () => fireEvent.press(view.getByRole('button')));
  expect(error()).toBeNull();
  await post({ type: 'ready' });
  act(() => page().onLoadEnd!());
  wait(60);
  expect(error()).toBeNull();
  jest.useRealTimers();
});
