import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useRouter } from 'expo-router';
import { AppState, DeviceEventEmitter, Linking } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { setNativeModuleForTests } from '@/platform/native-module';
import * as account from '@/services/api/account';
import { setPostHogClient } from '@/services/http/analytics-client';
import { ApiError } from '@/services/http/errors';
import { clearTokens, getAccessToken } from '@/services/http/token-store';
import { WECHAT_CONFIG } from '@/settings';
import { AuthContext, type AuthContextValue } from '@/shell/auth/use-auth';
import { ThemeContextProvider } from '@/ui/theme';
import { toast } from '@/ui/toast';

import { LoginModalScreen } from './LoginModalScreen';

const mockNavigation = { isFocused: () => true };
jest.mock('expo-router', () => ({
  useRouter: jest.fn(),
  useNavigation: () => mockNavigation,
  useIsFocused: () => true,
}));
jest.mock('@/services/api/account');

const api = jest.mocked(account);
const router = { back: jest.fn(), dismiss: jest.fn(), canDismiss: () => true };
const capture = jest.fn();
const auth = {
  user: null,
  setUser: jest.fn(),
  setPendingAction: jest.fn(),
  executePendingAction: jest.fn(),
  setPendingLoginClose: jest.fn(),
  executePendingLoginClose: jest.fn(),
};

const WINDOW = {
  frame: { x: 0, y: 0, width: 400, height: 860 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

const LIN = {
  uid: 'lin',
  access_token: 'access',
  auth_token: 'auth',
  b_id: 'b',
  binding_phone: true,
};

const carrier = {
  init: (_: unknown, callback: (response: object) => void) => callback({ code: 8000 }),
  checkVerifyEnable: (_: unknown, callback: (response: object) => void) =>
    callback({ enable: true }),
  preLogin: (_: unknown, callback: (response: object) => void) => callback({ code: 7000 }),
  setCustomUIWithConfig: () => {},
  loginAuth: jest.fn(),
  dismissLoginAuthActivity: jest.fn(),
};

const weChat = {
  registerApp: async () => true,
  isWXAppInstalled: async () => true,
  sendAuthRequest: jest.fn(),
};

const wait = (milliseconds = 0) =>
  act(async () => void (await jest.advanceTimersByTimeAsync(milliseconds)));
/** Simulates the router removing the screen. */
const leave = async () => {
  screen.unmount();
  await wait();
};
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const events = (name: string) =>
  capture.mock.calls.filter(([event]) => event === name).map(([, properties]) => properties);

async function open() {
  const view = render(
    <SafeAreaProvider initialMetrics={WINDOW}>
      <AuthContext value={auth as Partial<AuthContextValue> as AuthContextValue}>
        <ThemeContextProvider>
          <LoginModalScreen />
        </ThemeContextProvider>
      </AuthContext>
    </SafeAreaProvider>,
  );
  await wait();
  return view;
}

/** Opens the password screen and fills it in. */
async function openPassword() {
  const view = await open();
  press('密码登录');
  fireEvent.changeText(screen.getByLabelText('请输入手机号'), '13800138000');
  fireEvent.changeText(screen.getByLabelText('密码'), 'tidewick2025');
  fireEvent.press(screen.getByRole('checkbox'));
  return view;
}

/** Delays the response of the next request until the returned function is called with it. */
function delayResponse<Result>(request: { mockReturnValueOnce(result: Promise<Result>): unknown }) {
  let respond: (result: Result) => void = () => {};
  request.mockReturnValueOnce(new Promise<Result>((resolve) => (respond = resolve)));
  return (result: Result) => respond(result);
}

/** Simulates the link by which WeChat returns to the app. */
function returnFromWeChat(query: string) {
  const listeners = jest.mocked(Linking.addEventListener).mock.calls;
  const url = `${WECHAT_CONFIG.UNIVERSAL_LINK}${WECHAT_CONFIG.APP_ID}/oauth?${query}`;
  act(() => listeners.at(-1)![1]({ url }));
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.mocked(useRouter).mockReturnValue(router as never);
  jest.spyOn(Linking, 'addEventListener').mockReturnValue({ remove: () => {} } as never);
  setPostHogClient({ capture } as never);
  api.anonymousLoginBind.mockResolvedValue(undefined as never);
  api.loginWithPassword.mockResolvedValue(LIN);
  api.loginWithWeChat.mockResolvedValue(LIN);
  setNativeModuleForTests('JVerificationModule', null);
  setNativeModuleForTests('WeChatSDK', weChat);
});

afterEach(async () => {
  jest.useRealTimers();
  toast.hide();
  await clearTokens();
});

test('a login runs the pending action once and closes the screen, even after a double tap', async () => {
  await openPassword();
  press('验证并登录');
  fireEvent(screen.getByLabelText('密码'), 'submitEditing');
  await wait(200);
  expect(api.loginWithPassword).toHaveBeenCalledTimes(1);
  expect(auth.setUser).toHaveBeenCalledWith(LIN);
  expect(router.back).toHaveBeenCalledTimes(1);
  await leave();
  expect(auth.executePendingAction).toHaveBeenCalledTimes(1);
  expect(auth.setPendingAction).not.toHaveBeenCalled();
  expect(events('login_flow_closed')).toEqual([
    { reason: 'success', last_method: '账号密码登录', flow_id: expect.any(String) },
  ]);
});

test('ignores a login response after the modal has closed', async () => {
  const respond = delayResponse(api.loginWithPassword);
  await openPassword();
  press('验证并登录');
  screen.unmount();
  respond(LIN);
  await wait(200);
  expect(getAccessToken()).toBeNull();
  expect(auth.setUser).not.toHaveBeenCalled();
  expect(router.back).not.toHaveBeenCalled();
});

test.each([
  ['its close button', () => press('关闭'), 1],
  ["the system's back", () => {}, 0],
])('leaving by %s drops the pending action', async (_, close, dismissals) => {
  await open();
  close();
  close();
  expect(router.dismiss).toHaveBeenCalledTimes(dismissals);
  await leave();
  expect(auth.setPendingAction).toHaveBeenCalledWith(null);
  expect(auth.executePendingLoginClose).toHaveBeenCalledTimes(1);
  expect(auth.executePendingAction).not.toHaveBeenCalled();
});

test('opens the SMS login without a carrier, and hides WeChat if it is not installed', async () => {
  setNativeModuleForTests('WeChatSDK', null);
  await open();
  expect(screen.queryByText('微信登录')).toBeNull();
  expect(screen.getByRole('button', { name: '验证并登录' })).toBeDisabled();
  expect(events('login_failed')).toMatchObject([{ error_code: 'one_click_unavailable' }]);
});

test('shows a repeated error for its full time', async () => {
  api.sendCode.mockRejectedValue(new Error('offline'));
  await open();
  fireEvent.changeText(screen.getByLabelText('请输入手机号'), '13800138000');
  fireEvent.press(screen.getByRole('checkbox'));
  press('验证并登录');
  await wait(1000);
  press('验证并登录');
  await wait(1000);
  expect(screen.getByText('发送验证码失败，请重试')).toBeVisible();
  await wait(500);
  expect(screen.queryByText('发送验证码失败，请重试')).toBeNull();
});

describe('WeChat on the SMS screen', () => {
  const authorise = async (_scope: string, state: string) => ({ code: 'c1', state });

  async function choose() {
    await open();
    fireEvent.press(screen.getByRole('checkbox'));
    press('微信登录');
  }

  test('the timeout ends with the code, even if our server is slow', async () => {
    weChat.sendAuthRequest.mockImplementation(authorise);
    const respond = delayResponse(api.loginWithWeChat);
    await choose();
    await wait(30_000);
    expect(screen.queryByText('微信授权超时，请重试')).toBeNull();
    respond(LIN);
    await wait(200);
    await leave();
    expect(auth.executePendingAction).toHaveBeenCalledTimes(1);
  });

  test('a timed-out attempt does not affect the next one', async () => {
    const rejections: ((error: Error) => void)[] = [];
    weChat.sendAuthRequest.mockImplementation(
      () => new Promise((_, reject) => rejections.push(reject)),
    );
    await choose();
    await wait(15_000);
    expect(screen.getByText('微信授权超时，请重试')).toBeVisible();
    press('微信登录');
    await wait(10_000);
    rejections[0]!(new Error('late'));
    await wait(4900);
    expect(screen.getByText('正在登录')).toBeVisible();
    expect(screen.queryByText('late')).toBeNull();
    await wait(100);
    expect(screen.getByText('微信授权超时，请重试')).toBeVisible();
    expect(api.loginWithWeChat).not.toHaveBeenCalled();
  });

  test('reports the timeout as soon as the user returns too late', async () => {
    const onAppState = jest.spyOn(AppState, 'addEventListener');
    weChat.sendAuthRequest.mockReturnValue(new Promise(() => {}));
    await choose();
    jest.setSystemTime(Date.now() + 15_001);
    await act(async () => onAppState.mock.calls.forEach(([, listener]) => listener('active')));
    expect(screen.getByText('微信授权超时，请重试')).toBeVisible();
  });

  test('a first login is complete only with a phone number', async () => {
    weChat.sendAuthRequest.mockImplementation(authorise);
    const openInfo = { open_id: 'o1' };
    api.loginWithWeChat.mockResolvedValue({ open_info: openInfo } as never);
    api.sendCode.mockResolvedValue(undefined as never);
    api.loginWithCode.mockRejectedValueOnce(new ApiError(100205, '该手机号已绑定其他微信账号'));
    await choose();
    await wait(200);
    expect(auth.setUser).not.toHaveBeenCalled();

    const bind = async () => {
      press('获取验证码');
      await wait(200);
      fireEvent.changeText(screen.getByLabelText('验证码'), '123456');
      await wait(600);
    };
    fireEvent.changeText(screen.getByLabelText('请输入手机号'), '13900139000');
    await bind();
    expect(screen.getByText('该手机号已绑定其他微信账号')).toBeVisible();
    expect(screen.getByLabelText('请输入手机号')).toHaveDisplayValue('13900139000');

    api.loginWithCode.mockResolvedValueOnce(LIN);
    await bind();
    expect(api.loginWithCode).toHaveBeenLastCalledWith({
      phone: '13900139000',
      code: '123456',
      action: 2,
      open_info: openInfo,
    });
    expect(events('user_login_completed')).toMatchObject([{ login_type: '微信注册' }]);
    expect(router.back).toHaveBeenCalledTimes(1);
  });
});

describe("the carrier's page", () => {
  const tap = (eventId: string) =>
    act(async () => void DeviceEventEmitter.emit('ClickWidgetEvent', { eventId }));
  const endPage = (response: object) =>
    act(async () => carrier.loginAuth.mock.lastCall![2](response));

  beforeEach(() => setNativeModuleForTests('JVerificationModule', carrier));

  test('logs in with its token, and opens the SMS login if the server refuses the token', async () => {
    api.loginWithAurora.mockResolvedValueOnce(LIN);
    await open();
    await endPage({ code: 6000, content: 'token' });
    await wait(200);
    expect(getAccessToken()).toBe('access');
    expect(router.back).toHaveBeenCalledTimes(1);
    screen.unmount();

    api.loginWithAurora.mockRejectedValueOnce(new ApiError(100, '令牌无效'));
    await open();
    await endPage({ code: 6000, content: 'token' });
    await wait();
    expect(screen.getByText('未注册的手机号验证通过后将自动注册')).toBeVisible();
    expect(screen.queryByText('令牌无效')).toBeNull();
  });

  test('a WeChat login accepts only the link with its own state', async () => {
    weChat.sendAuthRequest.mockResolvedValue({});
    await open();
    await tap('widget_wechat_icon');
    await wait();
    returnFromWeChat('code=c1&state=foreign');
    await wait();
    expect(screen.getByText('微信授权失败')).toBeVisible();
    expect(carrier.dismissLoginAuthActivity).toHaveBeenCalledTimes(1);
    screen.unmount();

    await open();
    await tap('widget_wechat_icon');
    await wait();
    const state = weChat.sendAuthRequest.mock.lastCall![1];
    returnFromWeChat(`code=c2&state=${state}`);
    await wait(200);
    expect(api.loginWithWeChat).toHaveBeenCalledWith({ code: 'c2' });
    expect(router.back).toHaveBeenCalledTimes(1);
  });

  test('closing it during a WeChat login closes the modal, and a late code is ignored', async () => {
    weChat.sendAuthRequest.mockResolvedValue({});
    await open();
    await tap('widget_wechat_icon');
    await wait();
    await endPage({ code: 6002 });
    expect(router.dismiss).toHaveBeenCalledTimes(1);
    screen.unmount();
    returnFromWeChat(`code=c1&state=${weChat.sendAuthRequest.mock.lastCall![1]}`);
    await wait(200);
    expect(api.loginWithWeChat).not.toHaveBeenCalled();
  });
});
