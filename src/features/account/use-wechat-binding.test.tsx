/*
 * Tests `useWechatBinding` against a fake native WeChat module, a fake analytics client and mocked
 * account requests, while the toast store and the account tracking are the real ones. Each test
 * mounts the hook through `start`, presses the button and then compares the hook's state, the
 * toast and the captured analytics events. Together they cover a full binding with a repeated
 * press, a failure at each step, and a logout while WeChat is still open.
 */
import { act, renderHook } from '@testing-library/react-native';

import { setNativeModuleForTests } from '@/platform/native-module';
import { bindWechat, getUserInfo } from '@/services/api/account';
import { setDeviceOwner } from '@/services/http/account-work';
import { setPostHogClient } from '@/services/http/analytics-client';
import { ApiError } from '@/services/http/errors';
import { AuthContext, type AuthContextValue } from '@/shell/auth/use-auth';
import { useToastStore } from '@/ui/toast';

import { useWechatBinding } from './use-wechat-binding';

jest.mock('@/services/api/account');

const capture = jest.fn();
const patchUser = jest.fn();
const weChat = {
  registerApp: async () => true,
  isWXAppInstalled: jest.fn(async () => true),
  sendAuthRequest: jest.fn(async (_scope: string, state: string) => ({ code: 'c', state })),
};

/** Captured events as "name step error", without their common prefix. */
const events = () =>
  capture.mock.calls.map(([name, { step, error_message }]) =>
    [name.replace('wechat_bind_', ''), step, error_message].filter(Boolean).join(' '),
  );

async function start() {
  const { result } = renderHook(() => useWechatBinding({ uid: 'lin' }), {
    wrapper: ({ children }) => (
      <AuthContext value={{ patchUser } as unknown as AuthContextValue}>{children}</AuthContext>
    ),
  });
  // Lets the promises started on mount settle. `handleBindWechat` reads `isWeChatInstalled`
  // synchronously, so the answer has to be there before a test presses the button.
  await act(async () => {});
  return result;
}

beforeEach(() => {
  // Clears the recorded calls but keeps the implementations, so the default answers in `weChat`
  // still work in the next test.
  jest.clearAllMocks();
  setNativeModuleForTests('WeChatSDK', weChat);
  setPostHogClient({ capture } as never);
  jest.mocked(getUserInfo).mockResolvedValue({ uid: 'lin', binding_wechat: true });
});
afterAll(() => setNativeModuleForTests('WeChatSDK', undefined));

test('a double tap binds WeChat once, and each step is reported', async () => {
  const binding = await start();
  // Both presses happen before React renders again, so `isBinding` from the hook's result could
  // not stop the second one. The expected events show that the first press gets as far as
  // `auth_started` before the second is blocked.
  await act(async () => {
    binding.current.handleBindWechat();
    binding.current.handleBindWechat();
  });
  expect(binding.current.isBound).toBe(true);
  expect(bindWechat).toHaveBeenCalledTimes(1);
  expect(patchUser).toHaveBeenCalledWith('lin', expect.any(Function));
  expect(useToastStore.getState().text).toBe('微信绑定成功');
  expect(events()).toEqual([
    'started',
    'auth_started',
    'repeat_blocked',
    'auth_resp_received',
    'auth_succeeded',
    'api_succeeded',
    'succeeded',
  ]);
});

// Each row holds a name, a setup function, the expected toast and the last event. The network
// error fails after `bindWechat` has succeeded: the toast shows the general text, while the event
// keeps the raw error message.
test.each([
  [
    'WeChat not installed',
    () => weChat.isWXAppInstalled.mockResolvedValueOnce(false),
    '请先安装微信',
    'failed check_install 微信未安装',
  ],
  [
    'login cancelled',
    () => weChat.sendAuthRequest.mockRejectedValueOnce({ errCode: -2 }),
    '微信授权已取消',
    'failed wechat_auth 微信授权已取消',
  ],
  [
    'rejected by the server',
    () => jest.mocked(bindWechat).mockRejectedValueOnce(new ApiError(100207, '该微信已绑定')),
    '该微信已绑定',
    'failed bind_api 该微信已绑定',
  ],
  [
    'network error',
    () => jest.mocked(getUserInfo).mockRejectedValueOnce(new TypeError('Failed to fetch')),
    '微信绑定失败，请重试',
    'failed refresh_user Failed to fetch',
  ],
])('%s: WeChat stays unbound and a toast shows the reason', async (_, arrange, message, event) => {
  // Has to run before `start`, because the install check uses up its one-time answer while the
  // hook mounts.
  arrange();
  const binding = await start();
  await act(async () => binding.current.handleBindWechat());
  expect(binding.current).toMatchObject({ isBound: false, isBinding: false });
  expect(useToastStore.getState().text).toBe(message);
  expect(events().at(-1)).toBe(event);
});

test('ignores a WeChat code that arrives after the account has logged out', async () => {
  setDeviceOwner('lin');
  let allow = (_: { code: string; state: string }) => {};
  let sentState = '';
  weChat.sendAuthRequest.mockImplementationOnce((_scope, state) => {
    sentState = state;
    // Stays pending until the test calls `allow`, which leaves room for the logout in between.
    return new Promise((resolve) => (allow = resolve));
  });
  const binding = await start();
  await act(async () => binding.current.handleBindWechat());
  // The store outlives a single test and may still hold an earlier text. Once it is emptied, the
  // last check proves that the logout itself shows no toast.
  useToastStore.setState({ text: '' });
  await act(async () => setDeviceOwner(null));
  await act(async () => allow({ code: 'c', state: sentState }));
  expect(bindWechat).not.toHaveBeenCalled();
  expect(useToastStore.getState().text).toBe('');
  expect(binding.current.isBinding).toBe(false);
});
