import type { LoadingHudState } from '@/ui/use-loading-hud';

import { type LoginMethod, useLoginAnalytics } from './login-analytics';
import { describeFailure } from './login-failure';

/**
 * Returns a function that sends the result of an SMS code request to analytics, and shows the error
 * if the request failed.
 */
export function useCodeRequestReport(method: LoginMethod, { showError }: LoadingHudState) {
  const analytics = useLoginAnalytics();

  return (error?: unknown) => {
    if (error === undefined) {
      analytics.smsCodeSent(method, { success: true });
      return;
    }
    const failure = describeFailure(error, '发送验证码失败，请重试');
    analytics.smsCodeSent(method, { success: false, ...failure });
    showError(failure.errorMessage);
  };
}
