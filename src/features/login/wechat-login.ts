import type { LoginAnswer, WeChatLoginAnswer } from '@/services/api/types/account';

import { describeFailure } from './kit/login-failure';
import { useLoginAnalytics } from './kit/login-analytics';

/** Whether the login is complete; otherwise a phone must be bound first. */
export function hasBoundPhone(answer: WeChatLoginAnswer): answer is LoginAnswer {
  return Boolean(answer.uid && answer.binding_phone);
}

/** Reports a failed WeChat login and gives the message for the reader. */
export function useWeChatFailureReport() {
  const analytics = useLoginAnalytics();

  return (error: unknown): string => {
    const failure = describeFailure(error, error instanceof Error ? error.message : '微信登录失败');
    if (/取消|拒绝/.test(failure.errorMessage)) analytics.cancelled('微信登录', 'wechat_auth');
    else analytics.failed('微信登录', { ...failure, step: 'wechat_auth' });
    return failure.errorMessage;
  };
}
