import { trackLogin } from '@/features/login/kit/login-analytics';
import { WECHAT_CONFIG } from '@/settings';
import { WECHAT_AUTH_LIMIT } from '@/shell/wechat/auth-limit';
import {
  newAuthState,
  onLeavingApp,
  onWeChatReturn,
  sendAuthRequest,
} from '@/shell/wechat/wechat-auth';
import { requireWeChatSdk } from '@/shell/wechat/wechat-sdk';

let registered = false;

const track = (event: string, properties?: Record<string, unknown>) =>
  trackLogin(event, { entry: 'aurora', ...properties });

/**
 * Requests WeChat's authorization code while the carrier's login page is open. In that case the
 * code arrives in the link by which WeChat returns to the app, and not in the SDK's response.
 * Aborting the signal rejects the promise.
 */
export async function requestWeChatAuth(signal: AbortSignal): Promise<string> {
  const sdk = requireWeChatSdk();
  registered ||= await sdk
    .registerApp(WECHAT_CONFIG.APP_ID, WECHAT_CONFIG.UNIVERSAL_LINK)
    .catch(() => false);
  const installed = await sdk.isWXAppInstalled();
  track('login_wechat_auth_started', { wechat_installed: installed, registered });
  if (!installed) throw new Error('请先安装微信');

  if (signal.aborted) throw new Error('微信授权已取消');

  const state = newAuthState();
  return new Promise((resolve, reject) => {
    const cleanUp = () => {
      clearTimeout(timer);
      stopListening();
      stopWatching();
    };
    const fail = (error: unknown) => {
      cleanUp();
      reject(error);
    };
    const stopWatching = onLeavingApp(() => track('login_wechat_app_backgrounded'));
    const stopListening = onWeChatReturn((params) => {
      cleanUp();
      track('login_wechat_url_callback', { has_code: Boolean(params.code) });
      if (params.code && params.state === state) resolve(params.code);
      else reject(new Error('微信授权失败'));
    });
    const timer = setTimeout(() => fail(new Error('微信授权超时')), WECHAT_AUTH_LIMIT);
    signal.addEventListener('abort', () => fail(new Error('微信授权已取消')));
    sendAuthRequest(sdk, state, {
      onLaunchResult: (error) =>
        track('login_wechat_launch_result', { success: !error, error_message: error ?? undefined }),
      onAuthRespReceived: (code) => track('login_wechat_auth_resp', { err_code: code }),
    }).catch(fail);
  });
}
