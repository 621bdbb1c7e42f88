import { act, renderHook, waitFor } from '@testing-library/react-native';
import { AppState, Linking } from 'react-native';

import { setNativeModuleForTests } from '@/platform/native-module';
import { WECHAT_CONFIG } from '@/settings';

import { useWechat, WeChatScene } from './use-wechat';

const sdk = {
  registerApp: jest.fn(async () => true),
  isWXAppInstalled: jest.fn(async () => true),
  sendAuthRequest: jest.fn(),
  shareWebpage: jest.fn(),
  shareImage: jest.fn(),
  openWXApp: jest.fn(),
};

const PAGE = { title: '潮汐', description: '', webpageUrl: 'https://a.cn', thumbImageUrl: '' };

async function start() {
  const { result } = renderHook(useWechat);
  await waitFor(() => expect(result.current.isWeChatInstalled).toBe(true));
  return result;
}

beforeEach(() => setNativeModuleForTests('WeChatSDK', sdk));
afterEach(() => setNativeModuleForTests('WeChatSDK', undefined));

test('without the SDK or without WeChat every call fails with a message', async () => {
  setNativeModuleForTests('WeChatSDK', null);
  const { result } = renderHook(useWechat);
  await expect(result.current.login()).rejects.toThrow('微信 SDK 不可用');

  setNativeModuleForTests('WeChatSDK', sdk);
  sdk.isWXAppInstalled.mockResolvedValueOnce(false);
  const { result: later } = renderHook(useWechat);
  await waitFor(() => expect(later.current.isRegistered).toBe(true));
  await expect(later.current.login()).rejects.toThrow('请先安装微信');
  await expect(later.current.openWeChatApp()).rejects.toThrow('请先安装微信');
  expect(sdk.sendAuthRequest).not.toHaveBeenCalled();
});

test('a login accepts only the response to its own request', async () => {
  const wechat = await start();
  sdk.sendAuthRequest.mockImplementation(async (_scope, state) => ({ code: 'c1', state }));
  await expect(wechat.current.login()).resolves.toEqual({ code: 'c1' });
  await wechat.current.login();
  const [[, first], [, second]] = sdk.sendAuthRequest.mock.calls;
  expect(first).not.toBe(second);

  sdk.sendAuthRequest.mockResolvedValue({ code: 'foreign', state: first });
  await expect(wechat.current.login()).rejects.toThrow('微信授权失败');
  sdk.sendAuthRequest.mockImplementation(async (_scope, state) => ({ state }));
  await expect(wechat.current.login()).rejects.toThrow('微信授权失败');
});

test('a login calls its observers, and has messages for a cancelled and a denied authorization', async () => {
  const wechat = await start();
  const onAppState = jest.spyOn(AppState, 'addEventListener');
  const observers = {
    onLaunchResult: jest.fn(),
    onAppBackgrounded: jest.fn(),
    onAuthRespReceived: jest.fn(),
  };
  sdk.sendAuthRequest.mockImplementation(async (_scope, _state, onLaunch) => {
    onLaunch(null);
    act(() => onAppState.mock.lastCall![1]('background'));
    throw Object.assign(new Error('user cancel'), { errCode: -2 });
  });
  await expect(wechat.current.login(observers)).rejects.toThrow('微信授权已取消');
  expect(observers.onLaunchResult).toHaveBeenCalledWith(null);
  expect(observers.onAppBackgrounded).toHaveBeenCalledTimes(1);
  expect(observers.onAuthRespReceived).toHaveBeenCalledWith(-2);

  sdk.sendAuthRequest.mockRejectedValue({ code: -4 });
  await expect(wechat.current.login()).rejects.toThrow('微信授权已拒绝');
});

test('a link back from WeChat reaches only the newest login, and none after forgetLogin', async () => {
  const wechat = await start();
  const listeners = new Set<(event: { url: string }) => void>();
  jest.spyOn(Linking, 'addEventListener').mockImplementation((_type, listener) => {
    listeners.add(listener);
    return { remove: () => listeners.delete(listener) } as never;
  });
  sdk.sendAuthRequest.mockReturnValue(new Promise(() => {}));
  const [first, second] = [jest.fn(), jest.fn()];
  const openReturnLink = () => {
    const url = `${WECHAT_CONFIG.UNIVERSAL_LINK}${WECHAT_CONFIG.APP_ID}/oauth?code=c1`;
    listeners.forEach((listener) => listener({ url }));
  };
  void wechat.current.login({ onUrlCallback: first });
  void wechat.current.login({ onUrlCallback: second });
  openReturnLink();
  expect(first).not.toHaveBeenCalled();
  expect(second).toHaveBeenCalledTimes(1);
  wechat.current.forgetLogin();
  openReturnLink();
  expect(second).toHaveBeenCalledTimes(1);
});

test('a share goes to a chat by default, and fails with WeChat’s message', async () => {
  const wechat = await start();
  sdk.shareWebpage.mockResolvedValueOnce({ errCode: 0 });
  await wechat.current.shareWebpage(PAGE);
  expect(sdk.shareWebpage).toHaveBeenCalledWith({ ...PAGE, scene: WeChatScene.Session });
  sdk.shareWebpage.mockResolvedValueOnce({ errCode: -2, errStr: '' });
  await expect(wechat.current.shareWebpage(PAGE)).rejects.toThrow('分享失败');
  sdk.shareImage.mockResolvedValueOnce({ errCode: -1, errStr: '图片过大' });
  await expect(wechat.current.shareImage({ imageUrl: 'a.png' })).rejects.toThrow('图片过大');
});
