import { loginAnalytics, type LoginMethod } from './login-analytics';
import { describeFailure } from './login-failure';
import type { LoadingHudState } from './use-loading-hud';

/** Reports that a code was asked for, and shows the reader why none was sent. */
export function reportCodeRequest(method: LoginMethod, hud: LoadingHudState, error?: unknown) {
  if (error === undefined) {
    loginAnalytics.smsCodeSent(method, { success: true });
    return;
  }
  const failure = describeFailure(error, '发送验证码失败，请重试');
  loginAnalytics.smsCodeSent(method, { success: false, ...failure });
  hud.showError(failure.errorMessage);
}
