import type { LoginResponse } from '@/services/api/types/account';
import type { LoadingHudState } from '@/ui/use-loading-hud';

import { pauseBeforeLeaving, storeTokens, useCompleteLogin } from './complete-login';
import {
  type Failure,
  type LoginMethod,
  type LoginStep,
  useLoginAnalytics,
} from './login-analytics';
import { describeFailure } from './login-failure';

interface LoginRequest {
  method: LoginMethod;
  step: LoginStep;
  send: () => Promise<LoginResponse>;
  loadingText: string;
  /** Shown if the server returns no error message. */
  failureText: string;
  onLoggedIn?: (response: LoginResponse) => void;
  /** Called after a successful login, when the loading message has disappeared. */
  onFinished: () => void;
  onFailed?: (failure: Failure) => void;
}

/**
 * Returns a function that sends a login request and completes the login, unless the screen has
 * closed before the response arrives.
 */
export function useLoginRequest({ showLoading, hideHud, showErrorAfterHide }: LoadingHudState) {
  const analytics = useLoginAnalytics();
  const completeLogin = useCompleteLogin();

  return async (isUnmounted: () => boolean, request: LoginRequest) => {
    showLoading(request.loadingText);
    try {
      const response = await request.send();
      if (isUnmounted()) return;
      await storeTokens(response);
      await completeLogin(response);
      request.onLoggedIn?.(response);
    } catch (error) {
      if (isUnmounted()) return;
      const failure = describeFailure(error, request.failureText);
      analytics.failed(request.method, { ...failure, step: request.step });
      showErrorAfterHide(failure.errorMessage);
      request.onFailed?.(failure);
      return;
    }
    hideHud();
    await pauseBeforeLeaving();
    request.onFinished();
  };
}
