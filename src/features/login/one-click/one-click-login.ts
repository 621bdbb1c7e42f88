import { Appearance, DeviceEventEmitter, Dimensions } from 'react-native';

import { trackLogin } from '@/features/login/kit/login-analytics';
import {
  checkOneClickAvailable,
  findJVerification,
  initJVerification,
  type JVerification,
  preLogin,
} from '@/shell/carrier-login/jverification';

import { buildLoginPage, WIDGET_IDS } from './login-page';

export type OneClickLoginResult =
  | { type: 'token'; token: string }
  | { type: 'switch'; target: 'wechat' | 'otp' | 'password' }
  | { type: 'closed' }
  | { type: 'failed' };

const LOGIN_SUCCESS = 6000;
const LOGIN_CANCELLED = 6002;

const PRE_LOGIN_TIMEOUT_MS = 8000;
const PAGE_OPENING_TIMEOUT_MS = 2000;
/** The carrier's page closes if the user hasn't chosen a login method after this time. */
const PAGE_RESULT_TIMEOUT_MS = 10_000;
const PAGE_CLOSING_TIMEOUT_MS = 1500;

const FAILED: OneClickLoginResult = { type: 'failed' };

/** The signal of the running login attempt. There can be only one at a time. */
let activeSignal: AbortSignal | null = null;
let onAuthPageDismissed: (() => void) | null = null;

/**
 * Sets a callback for when the user closes the carrier's page after choosing WeChat on it. It is
 * called at most once; null removes it.
 */
export function setOnAuthPageDismissed(callback: (() => void) | null): void {
  onAuthPageDismissed = callback;
}

export function dismissLoginAuth(): void {
  findJVerification()?.dismissLoginAuthActivity();
}

/**
 * Shows the carrier's login page, if available, and resolves to the user's choice. Aborting the
 * signal keeps the page from opening, or closes it, even after the promise has resolved.
 */
export async function performOneClickLogin(signal: AbortSignal): Promise<OneClickLoginResult> {
  const sdk = findJVerification();
  if (!sdk || (activeSignal && !activeSignal.aborted)) return FAILED;
  activeSignal = signal;
  try {
    if (!(await initJVerification()) || signal.aborted) return FAILED;
    if (!(await checkOneClickAvailable()) || signal.aborted) return FAILED;
    await preLogin(PRE_LOGIN_TIMEOUT_MS);
    if (signal.aborted) return FAILED;
    configureLoginUI(sdk);
    return await showLoginPage(sdk, signal);
  } catch (error) {
    console.warn('[OneClickLogin] failed:', error);
    return FAILED;
  } finally {
    if (activeSignal === signal) activeSignal = null;
  }
}

function configureLoginUI(sdk: JVerification): void {
  const scheme = Appearance.getColorScheme() === 'dark' ? 'dark' : 'light';
  sdk.setCustomUIWithConfig(buildLoginPage({ ...Dimensions.get('window'), scheme }), {});
}

function showLoginPage(sdk: JVerification, signal: AbortSignal): Promise<OneClickLoginResult> {
  return new Promise((resolve) => {
    let finished = false;
    let isPageClosed = false;
    let pendingResult: OneClickLoginResult | null = null;
    let closingTimer: ReturnType<typeof setTimeout> | undefined;

    const finish = (result: OneClickLoginResult) => {
      if (finished) return;
      finished = true;
      clearTimeout(closingTimer);
      clearTimeout(pageTimer);
      tapSubscription.remove();
      resolve(result);
    };

    /**
     * Closes the page. The login's promise resolves to `result` when the page has closed, or after
     * `PAGE_CLOSING_TIMEOUT_MS`.
     */
    const closePageWith = (result: OneClickLoginResult) => {
      pendingResult = result;
      clearTimeout(pageTimer);
      closingTimer = setTimeout(() => finish(result), PAGE_CLOSING_TIMEOUT_MS);
      sdk.dismissLoginAuthActivity();
    };

    const tapSubscription = DeviceEventEmitter.addListener(
      'ClickWidgetEvent',
      (event: { eventId?: string; widgetId?: string }) => {
        if (finished || pendingResult) return;
        switch (event.eventId || event.widgetId) {
          case WIDGET_IDS.WECHAT_ICON_BTN:
          case WIDGET_IDS.WECHAT_LABEL:
            // Keep the page open: the caller closes it at the end of the WeChat login.
            return finish({ type: 'switch', target: 'wechat' });
          case WIDGET_IDS.OTHER_PHONE_BTN:
            return closePageWith({ type: 'switch', target: 'otp' });
          case WIDGET_IDS.PASSWORD_ICON_BTN:
          case WIDGET_IDS.PASSWORD_LABEL:
            return closePageWith({ type: 'switch', target: 'password' });
          case WIDGET_IDS.CLOSE_BTN:
            return closePageWith({ type: 'closed' });
          default:
            return closePageWith(FAILED);
        }
      },
    );

    const pageTimer = setTimeout(() => {
      sdk.dismissLoginAuthActivity();
      finish(FAILED);
    }, PAGE_RESULT_TIMEOUT_MS);

    const abort = () => {
      finish(FAILED);
      if (isPageClosed) return;
      onAuthPageDismissed = null;
      sdk.dismissLoginAuthActivity();
      // If the page was just about to open, it opens after that call, so close it again.
      setTimeout(() => {
        if (!isPageClosed && !activeSignal) sdk.dismissLoginAuthActivity();
      }, PAGE_OPENING_TIMEOUT_MS);
    };
    signal.addEventListener('abort', abort);

    trackLogin('login_method_will_show', { login_method: '一键登录' });
    sdk.loginAuth(true, PAGE_OPENING_TIMEOUT_MS, ({ code, content }) => {
      isPageClosed = true;
      if (pendingResult) return finish(pendingResult);
      if (finished) {
        const callback = onAuthPageDismissed;
        onAuthPageDismissed = null;
        callback?.();
        return;
      }
      if (code === LOGIN_SUCCESS) finish({ type: 'token', token: content });
      else finish(code === LOGIN_CANCELLED ? { type: 'closed' } : FAILED);
    });
  });
}
