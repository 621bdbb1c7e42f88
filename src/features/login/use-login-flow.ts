import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useRedirectWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { loginWithAurora, loginWithWeChat } from '@/services/api/account';
import type { WeChatLoginResponse } from '@/services/api/types/account';
import { markLoginModalClosed, markLoginModalOpen } from '@/shell/auth/login-modal';
import { useAuth } from '@/shell/auth/use-auth';
import { toast } from '@/ui/toast';

import { pauseBeforeLeaving, storeTokens, useCompleteLogin } from './kit/complete-login';
import { getLoginType, type LoginMethod, useLoginAnalytics } from './kit/login-analytics';
import { describeFailure } from './kit/login-failure';
import {
  dismissLoginAuth,
  type OneClickLoginResult,
  performOneClickLogin,
  setOnAuthPageDismissed,
} from './one-click/one-click-login';
import { requestWeChatAuth } from './one-click/request-wechat-auth';
import { hasBoundPhone, useWeChatFailureReport } from './wechat-login';

/**
 * "checking" is the start, while the carrier's one-click login page may cover the app. The flow
 * never returns to it.
 */
type Mode = 'checking' | 'otp' | 'password' | 'bindPhone';

const METHODS: Record<Mode, LoginMethod> = {
  checking: '一键登录',
  otp: '验证码登录',
  password: '账号密码登录',
  bindPhone: '微信登录',
};

/**
 * Delay before a login that was started on an earlier login screen closes this one, in
 * milliseconds. A login on this screen closes it sooner.
 */
const CLOSE_AFTER_LOGIN_MS = 300;

const ONE_CLICK_UNAVAILABLE = {
  errorCode: 'one_click_unavailable',
  errorMessage: '一键登录不可用，回退验证码登录',
  step: 'one_click_prelogin',
} as const;

/**
 * Controls the login screen: starts with the carrier's one-click login, switches between the other
 * methods, and closes the screen at the end.
 */
export function useLoginFlow() {
  const router = useRouter();
  const auth = useAuth();
  const analytics = useLoginAnalytics();
  const completeLogin = useCompleteLogin();
  const reportWeChatFailure = useWeChatFailureReport();
  const [mode, setMode] = useState<Mode>('checking');
  const [openInfo, setOpenInfo] = useState<unknown>();
  const lastMethod = useRef<LoginMethod>('一键登录');
  /** Set once, when the login screen closes. Requests that finish afterwards are ignored. */
  const outcome = useRef<'success' | 'user_cancel' | null>(null);

  const show = (nextMode: Mode) => {
    lastMethod.current = METHODS[nextMode];
    setMode(nextMode);
  };

  const switchTo = (nextMode: Mode) => {
    analytics.methodSwitched(METHODS[mode], METHODS[nextMode]);
    show(nextMode);
  };

  const handleLoginSuccess = () => {
    if (outcome.current) return;
    outcome.current = 'success';
    router.back();
  };

  // A request of an earlier login screen may still succeed after that screen was closed. Then this
  // one closes, too.
  useRedirectWhenFocused(auth.user !== null, handleLoginSuccess, CLOSE_AFTER_LOGIN_MS);

  const handleClose = () => {
    if (outcome.current) return;
    outcome.current = 'user_cancel';
    if (router.canDismiss()) router.dismiss();
    else router.back();
  };

  const handleNeedBindPhone = (response: WeChatLoginResponse) => {
    setOpenInfo(response.open_info);
    show('bindPhone');
  };

  const reportResult = async <Result>(method: LoginMethod, request: Promise<Result>) => {
    try {
      const result = await request;
      analytics.apiResult(method, { success: true });
      return result;
    } catch (error) {
      const message = error instanceof Error ? error.message : String(error);
      analytics.apiResult(method, { success: false, ...describeFailure(error, message) });
      throw error;
    }
  };

  const logInWithCarrierToken = async (token: string) => {
    analytics.submitted('一键登录');
    try {
      const response = await reportResult('一键登录', loginWithAurora({ token }));
      if (outcome.current) return;
      await storeTokens(response);
      await completeLogin(response);
      analytics.completed(getLoginType('一键登录', response), '一键登录');
    } catch (error) {
      if (outcome.current) return;
      analytics.failed('一键登录', {
        ...describeFailure(error, String(error)),
        step: 'one_click_verify',
      });
      show('otp');
      return;
    }
    await pauseBeforeLeaving();
    handleLoginSuccess();
  };

  /**
   * Handles a tap on WeChat in the carrier's page. The page stays open until our server has
   * accepted WeChat's code, or the login has failed.
   */
  const logInWithWeChat = async (signal: AbortSignal) => {
    const closeCarrierPage = () => {
      setOnAuthPageDismissed(null);
      dismissLoginAuth();
    };
    analytics.methodSwitched('一键登录', '微信登录');
    analytics.submitted('微信登录');
    lastMethod.current = '微信登录';
    setOnAuthPageDismissed(handleClose);
    try {
      const code = await requestWeChatAuth(signal);
      if (outcome.current) return;
      const response = await reportResult('微信登录', loginWithWeChat({ code }));
      if (outcome.current) return;
      closeCarrierPage();
      await storeTokens(response);
      if (!hasBoundPhone(response)) return handleNeedBindPhone(response);
      await completeLogin(response);
      analytics.completed(getLoginType('微信登录', response), '微信登录');
    } catch (error) {
      if (outcome.current) return;
      closeCarrierPage();
      setMode('otp');
      toast.text(reportWeChatFailure(error));
      return;
    }
    await pauseBeforeLeaving();
    handleLoginSuccess();
  };

  const handleOneClickResult = useEffectEvent(
    (result: OneClickLoginResult, signal: AbortSignal) => {
      if (outcome.current) return;
      switch (result.type) {
        case 'token':
          return logInWithCarrierToken(result.token);
        case 'closed':
          analytics.cancelled('一键登录', 'one_click_verify');
          return handleClose();
        case 'failed':
          analytics.failed('一键登录', ONE_CLICK_UNAVAILABLE);
          return show('otp');
      }
      return result.target === 'wechat' ? logInWithWeChat(signal) : switchTo(result.target);
    },
  );

  /** Runs or drops the actions that wait for this login, so that none is left for a later one. */
  const settlePendingActions = useEffectEvent(() => {
    outcome.current ??= 'user_cancel';
    analytics.flowClosed(outcome.current, lastMethod.current);
    if (outcome.current === 'success') {
      auth.executePendingAction();
      auth.setPendingLoginClose(null);
    } else {
      auth.setPendingAction(null);
      auth.executePendingLoginClose();
    }
    markLoginModalClosed();
  });

  useEffect(() => {
    markLoginModalOpen();
    analytics.flowStarted('一键登录');
    const controller = new AbortController();
    void performOneClickLogin(controller.signal).then((result) =>
      handleOneClickResult(result, controller.signal),
    );
    return () => {
      settlePendingActions();
      controller.abort();
    };
  }, [analytics]);

  return {
    mode,
    openInfo,
    handleClose,
    handleLoginSuccess,
    handleNeedBindPhone,
    handleBindSuccess: () => {
      analytics.completed('微信注册', '微信登录');
      handleLoginSuccess();
    },
    switchToPassword: () => switchTo('password'),
    switchToOtp: () => switchTo('otp'),
  };
}
