import { WECHAT_APP_ID, WECHAT_UNIVERSAL_LINK } from '@/settings';
import {
  newAuthState,
  onLeavingApp,
  onWeChatReturn,
  sendAuthRequest,
} from '@/shell/wechat/wechat-auth';
import { requireWeChatSdk } from '@/shell/wechat/wechat-sdk';

import { loginAnalytics } from '../kit/login-analytics';

const AUTH_LIMIT = 60_000;

let registered = false;

/**
 * Authorises the app from the carrier's login page, and gives WeChat's code. Under that page the
 * code comes by the link that leads back, not by WeChat's answer.
 */
export async function requestWeChatAuth(): Promise<string> {
  const sdk = requireWeChatSdk();
  registered ||= await sdk.registerApp(WECHAT_APP_ID, WECHAT_UNIVERSAL_LINK).catch(() => false);
  const installed = await sdk.isWXAppInstalled();
  loginAnalytics.wechatAuthStarted('aurora', installed, registered);
  if (!installed) throw new Error('请先安装微信');

  const state = newAuthState();
  const { onUrlCallback, ...observers } = loginAnalytics.wechatObservers('aurora');
  return new Promise((resolve, reject) => {
    const stop = () => {
      clearTimeout(timer);
      stopListening();
      stopWatching();
    };
    const fail = (error: unknown) => {
      stop();
      reject(error);
    };
    const stopWatching = onLeavingApp(observers.onAppBackgrounded);
    const stopListening = onWeChatReturn((answer) => {
      stop();
      onUrlCallback(Boolean(answer.code));
      if (answer.code && answer.state === state) resolve(answer.code);
      else reject(new Error('微信授权失败'));
    });
    const timer = setTimeout(() => fail(new Error('微信授权超时')), AUTH_LIMIT);
    sendAuthRequest(sdk, state, observers).catch(fail);
  });
}
