import type { LoginResponse, WeChatLoginResponse } from '@/services/api/types/account';

import { useLoginAnalytics } from './kit/login-analytics';
import { describeFailure } from './kit/login-failure';

/** Whether the account has a phone number. Without one, the login isn't complete. */
export function hasBoundPhone(response: WeChatLoginResponse): response is LoginResponse {
  return Boolean(response.uid && response.binding_phone);
}

/**
 * Returns a function that sends a failed WeChat login to analytics and returns the message for the
 * user.
 */
export function useWeChatFailureReport() {
  const analytics = useLoginAnalytics();

  return (error: unknown): string => {
    const failure = describeFailure(error, error instanceof Error ? error.message : '微信登录失败');
    if (/取消|拒绝/.test(failure.errorMessage)) analytics.cancelled('微信登录', 'wechat_auth');
    else analytics.failed('微信登录', { ...failure, step: 'wechat_auth' });
    return failure.errorMessage;
  };
}
