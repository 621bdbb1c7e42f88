import { act, render, screen } from '@testing-library/react-native';

import { TOUCH_BLOCKING_BACKGROUND } from './DoubleTapGuard';
import { ThemeContextProvider } from './theme';
import { toast, useToastStore } from './toast';
import { ToastRoot } from './ToastRoot';

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

beforeEach(async () => {
  jest.useFakeTimers();
  useToastStore.setState({ visible: false });
  render(
    <ThemeContextProvider>
      <ToastRoot />
    </ThemeContextProvider>,
  );
  await act(async () => {});
});

afterEach(() => jest.useRealTimers());

test('each message stays for its full time, also after one of the same type', () => {
  act(() => toast.text('一'));
  pass(1000);
  act(() => toast.text('二'));
  expect(screen.queryByText('一')).toBeNull();
  pass(1499);
  expect(screen.getByText('二')).toBeTruthy();
  pass(1);
  expect(screen.queryByText('二')).toBeNull();
});

test('a hide timer that fires before a newer message renders does not hide it', () => {
  act(() => toast.text('一'));
  act(() => {
    toast.text('二');
    jest.advanceTimersByTime(1500);
  });
  expect(screen.getByText('二')).toBeTruthy();
});

test('a loading message stays until it is hidden', () => {
  act(() => void toast.loading('加载中'));
  pass(60_000);
  expect(screen.getByText('加载中')).toBeTruthy();
  act(() => void toast.hide());
  expect(screen.queryByText('加载中')).toBeNull();
});

test('blocks touches and gestures while loading', () => {
  act(() => void toast.loading('加载中'));
  expect(screen.root).toHaveStyle({ backgroundColor: TOUCH_BLOCKING_BACKGROUND });
  expect(screen.root).not.toHaveStyle({ pointerEvents: 'none' });
  act(() => toast.text('好了'));
  expect(screen.root).toHaveStyle({ pointerEvents: 'none' });
});

test('shows the result of a promise, and passes it on to the caller', async () => {
  const messages = {
    loading: '保存中',
    success: (count: number) => `已保存${count}篇`,
    error: '保存失败',
  };

  const shown = () => useToastStore.getState();

  await act(async () => {
    const saved = toast.promise(Promise.resolve(3), messages);
    expect(shown()).toMatchObject({ type: 'loading', text: '保存中' });
    expect(await saved).toBe(3);
  });
  expect(shown()).toMatchObject({ type: 'success', text: '已保存3篇' });

  const failure = new Error('offline');
  await act(async () => {
    const failed = toast.promise(Promise.reject(failure), messages, { errorDuration: 3000 });
    await expect(failed).rejects.toBe(failure);
  });
  expect(shown()).toMatchObject({ type: 'text', text: '保存失败', autoHideDelay: 3000 });
});
