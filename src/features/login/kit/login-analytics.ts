import { getPostHogClient } from '@/services/http/analytics-client';
import { getLoginFlowId } from '@/shell/auth/login-modal';

type MethodName = '一键' | '验证码' | '账号密码' | '微信';

export type LoginMethod = `${MethodName}登录`;

/** A first login, which creates the account, is reported as a registration. */
type LoginType = LoginMethod | `${MethodName}注册`;

export type LoginStep =
  | 'one_click_prelogin'
  | 'one_click_verify'
  | 'wechat_auth'
  | 'otp_verify'
  | 'password_verify'
  | 'bind_phone';

/** Where the user chose WeChat: on the carrier's page ("aurora") or the SMS code screen ("otp"). */
type WeChatEntry = 'aurora' | 'otp';

export interface Failure {
  errorCode: string;
  errorMessage: string;
}

type Result = { success: boolean } & Partial<Failure>;

/**
 * Sends a login event to analytics; usable outside of components, too. Never throws; without an
 * analytics client the event is dropped.
 */
export function trackLogin(event: string, properties: Record<string, unknown>): void {
  const flowId = getLoginFlowId();
  try {
    getPostHogClient().capture(event, { ...properties, ...(flowId && { flow_id: flowId }) });
  } catch {
    // An analytics error must not make the login fail.
  }
}

function trackLoginCompleted(loginType: LoginType, method: LoginMethod): void {
  trackLogin('user_login_completed', { login_type: loginType, login_method: method });
}

export function getLoginType(method: LoginMethod, response: { login_type?: string }): LoginType {
  return response.login_type === 'regist' ? (method.replace('登录', '注册') as LoginType) : method;
}

const resultPropertiesOf = ({ success, errorCode, errorMessage }: Result) => ({
  success,
  error_code: errorCode,
  error_message: errorMessage,
});

const analytics = {
  flowStarted: (method: LoginMethod) =>
    trackLogin('login_flow_started', { initial_method: method }),

  methodWillShow: (method: LoginMethod) =>
    trackLogin('login_method_will_show', { login_method: method }),

  methodSwitched: (from: LoginMethod, to: LoginMethod) =>
    trackLogin('login_method_switched', { from_method: from, to_method: to }),

  flowClosed: (reason: 'success' | 'user_cancel', lastMethod: LoginMethod) =>
    trackLogin('login_flow_closed', { reason, last_method: lastMethod }),

  smsCodeSent: (method: LoginMethod, result: Result) =>
    trackLogin('login_sms_code_sent', { login_method: method, ...resultPropertiesOf(result) }),

  submitted: (method: LoginMethod) => trackLogin('login_submitted', { login_method: method }),

  agreementClicked: (agreement: 'service' | 'privacy') =>
    trackLogin('login_agreement_clicked', { agreement }),

  agreementToggled: (checked: boolean) => trackLogin('login_agreement_toggled', { checked }),

  completed: trackLoginCompleted,

  failed: (method: LoginMethod, { errorCode, errorMessage, step }: Failure & { step: LoginStep }) =>
    trackLogin('login_failed', {
      login_method: method,
      error_code: errorCode,
      error_message: errorMessage,
      step,
    }),

  cancelled: (method: LoginMethod, step: LoginStep) =>
    trackLogin('login_cancelled', { login_method: method, step }),

  apiResult: (method: LoginMethod, result: Result) =>
    trackLogin('login_api_result', { login_method: method, ...resultPropertiesOf(result) }),

  wechatAuthStarted: (
    entry: WeChatEntry,
    { wechatInstalled, registered }: { wechatInstalled: boolean; registered: boolean },
  ) =>
    trackLogin('login_wechat_auth_started', {
      entry,
      wechat_installed: wechatInstalled,
      registered,
    }),

  wechatLaunchResult: (entry: WeChatEntry, error?: string | null) =>
    trackLogin('login_wechat_launch_result', {
      entry,
      success: !error,
      error_message: error ?? undefined,
    }),

  wechatAppBackgrounded: (entry: WeChatEntry) =>
    trackLogin('login_wechat_app_backgrounded', { entry }),

  wechatAuthResp: (entry: WeChatEntry, code: number) =>
    trackLogin('login_wechat_auth_resp', { entry, err_code: code }),

  wechatUrlCallback: (entry: WeChatEntry, hasCode: boolean) =>
    trackLogin('login_wechat_url_callback', { entry, has_code: hasCode }),
};

/** Functions that send the login events. The object is stable. */
export function useLoginAnalytics() {
  return analytics;
}
