import { DeviceEventEmitter } from 'react-native';

import { setNativeModuleForTests } from '@/platform/native-module';

import { hslaToColorInt } from './color-int';
import { performOneClickLogin, setOnAuthPageDismissed } from './one-click-login';

type Callback<Response> = (response: Response) => void;

const sdk = {
  init: jest.fn((_: unknown, callback: Callback<{ code: number }>) => callback({ code: 8000 })),
  checkVerifyEnable: jest.fn((_: boolean, callback: Callback<{ enable: boolean }>) =>
    callback({ enable: true }),
  ),
  preLogin: jest.fn((_: number, callback: Callback<{ code: number }>) => callback({ code: 7002 })),
  setCustomUIWithConfig: jest.fn(),
  loginAuth: jest.fn(),
  dismissLoginAuthActivity: jest.fn(),
};

/** Opens the carrier's page. `endPage` calls the SDK's callback, as when the page has closed. */
async function openPage() {
  const controller = new AbortController();
  const result = performOneClickLogin(controller.signal);
  await jest.advanceTimersByTimeAsync(0);
  const endPage: Callback<{ code: number; content?: string }> = sdk.loginAuth.mock.lastCall![2];
  return { result, endPage, abort: () => controller.abort() };
}

const tap = (eventId: string) => DeviceEventEmitter.emit('ClickWidgetEvent', { eventId });

beforeEach(() => {
  jest.useFakeTimers();
  setNativeModuleForTests('JVerificationModule', sdk);
});
afterEach(() => {
  jest.useRealTimers();
  setNativeModuleForTests('JVerificationModule', undefined);
});

test.each([
  [6000, { type: 'token', token: 'carrier-token' }],
  [6002, { type: 'closed' }],
  [6004, { type: 'failed' }],
])('the page ends with code %i', async (code, expected) => {
  const { result, endPage } = await openPage();
  await expect(performOneClickLogin(new AbortController().signal)).resolves.toEqual({
    type: 'failed',
  });
  endPage({ code, content: 'carrier-token' });
  await expect(result).resolves.toEqual(expected);
});

test.each([
  ['widget_close', { type: 'closed' }],
  ['widget_other_phone', { type: 'switch', target: 'otp' }],
  ['widget_password_label', { type: 'switch', target: 'password' }],
  ['widget_unknown', { type: 'failed' }],
])('a tap on %s closes the page before the promise resolves', async (widget, expected) => {
  const { result, endPage } = await openPage();
  tap(widget);
  tap('widget_wechat_icon');
  expect(sdk.dismissLoginAuthActivity).toHaveBeenCalledTimes(1);
  endPage({ code: 6002 });
  await expect(result).resolves.toEqual(expected);

  const silent = await openPage();
  tap(widget);
  await jest.advanceTimersByTimeAsync(1500);
  await expect(silent.result).resolves.toEqual(expected);
});

test('choosing WeChat keeps the page open, and closing it later is reported once', async () => {
  const { result, endPage } = await openPage();
  const onDismissed = jest.fn();
  tap('widget_wechat_label');
  await expect(result).resolves.toEqual({ type: 'switch', target: 'wechat' });
  setOnAuthPageDismissed(onDismissed);
  await jest.advanceTimersByTimeAsync(20_000);
  expect(sdk.dismissLoginAuthActivity).not.toHaveBeenCalled();
  endPage({ code: 6002 });
  endPage({ code: 6002 });
  expect(onDismissed).toHaveBeenCalledTimes(1);
});

test('closes a page without a result after ten seconds', async () => {
  const { result } = await openPage();
  await jest.advanceTimersByTimeAsync(10_000);
  await expect(result).resolves.toEqual({ type: 'failed' });
  expect(sdk.dismissLoginAuthActivity).toHaveBeenCalledTimes(1);
});

test('aborting before the page opens keeps it closed, and allows the next attempt', async () => {
  let finishPreLogin: Callback<{ code: number }> = () => {};
  sdk.preLogin.mockImplementationOnce((_, callback) => (finishPreLogin = callback));
  const controller = new AbortController();
  const result = performOneClickLogin(controller.signal);
  await jest.advanceTimersByTimeAsync(0);
  controller.abort();

  const next = await openPage();
  finishPreLogin({ code: 7000 });
  await result;
  expect(sdk.loginAuth).toHaveBeenCalledTimes(1);
  next.endPage({ code: 6002 });
  await expect(next.result).resolves.toEqual({ type: 'closed' });
});

test('aborting closes the page, also after choosing WeChat or if it opens late', async () => {
  const { result, endPage, abort } = await openPage();
  tap('widget_wechat_icon');
  await result;
  const onDismissed = jest.fn();
  setOnAuthPageDismissed(onDismissed);
  abort();
  expect(sdk.dismissLoginAuthActivity).toHaveBeenCalledTimes(1);
  await jest.advanceTimersByTimeAsync(2000);
  expect(sdk.dismissLoginAuthActivity).toHaveBeenCalledTimes(2);
  endPage({ code: 6002 });
  expect(onDismissed).not.toHaveBeenCalled();
});

test.each([
  ['hsla(0, 0%, 100%, 1)', -1],
  ['hsla(0, 0%, 0%, 0.9)', -15132391],
  ['hsl(120, 100%, 50%)', 0xff00ff00 | 0],
  ['tomato', -16777216],
])('%s as a colour integer', (text, number) => expect(hslaToColorInt(text)).toBe(number));
