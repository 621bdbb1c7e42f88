import type { LoadingHudState } from '@/ui/use-loading-hud';

import { type LoginMethod, useLoginAnalytics } from './login-analytics';
import { describeFailure } from './login-failure';

/** Reports that a code was asked for, and shows the reader why none was sent. */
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
