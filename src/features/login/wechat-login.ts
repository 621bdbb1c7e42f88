import { AppState } from 'react-native';

import type { LoginAnswer, WeChatLoginAnswer } from '@/services/api/types/account';

import { describeFailure } from './kit/login-failure';
import { useLoginAnalytics } from './kit/login-analytics';

const AUTH_LIMIT = 15_000;

export class WeChatAuthTimeout extends Error {}

/**
 * Gives up waiting for WeChat's authorisation after 15 seconds. Timers may rest while the reader is
 * in WeChat, so the clock is looked at again when they come back.
 */
export function withinAuthLimit<T>(authorisation: Promise<T>): Promise<T> {
  const startedAt = Date.now();
  return new Promise((resolve, reject) => {
    const giveUp = () => {
      stop();
      reject(new WeChatAuthTimeout());
    };
    const timer = setTimeout(giveUp, AUTH_LIMIT);
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active' && Date.now() - startedAt > AUTH_LIMIT) giveUp();
    });
    const stop = () => {
      clearTimeout(timer);
      subscription.remove();
    };
    authorisation.finally(stop).then(resolve, reject);
  });
}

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
