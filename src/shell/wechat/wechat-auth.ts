import { randomUUID } from 'expo-crypto';
import { Linking } from 'react-native';

import { onLeaveForeground } from '@/platform/foreground';
import { WECHAT_CONFIG } from '@/settings';

import type { WeChatAuthResponse, WeChatSdk } from './wechat-sdk';

/** Callbacks for the steps of a login through WeChat. */
export interface WeChatLoginObservers {
  /** WeChat was opened, or could not be opened if there is an `error`. */
  onLaunchResult?(error?: string | null): void;
  /** The user has left the app for the first time. */
  onAppBackgrounded?(): void;
  /** The authorization has ended: 0 for success, otherwise the error's number. */
  onAuthRespReceived?(code: number): void;
  /** A link from WeChat has opened the app. */
  onUrlCallback?(hasCode: boolean): void;
}

/**
 * Creates the text that WeChat returns with its response. A response with another text belongs to
 * another request.
 */
export function newAuthState(): string {
  return randomUUID();
}

/** Asks WeChat to authorize the app. Rejects with WeChat's own error. */
export async function sendAuthRequest(
  sdk: WeChatSdk,
  state: string,
  observers: WeChatLoginObservers,
): Promise<WeChatAuthResponse> {
  try {
    const response = await sdk.sendAuthRequest('snsapi_userinfo', state, (error) =>
      observers.onLaunchResult?.(error),
    );
    observers.onAuthRespReceived?.(0);
    return response;
  } catch (error) {
    const code = errorNumber(error);
    if (code !== undefined) observers.onAuthRespReceived?.(code);
    throw error;
  }
}

/** The number of a WeChat error, if it has one. */
export function errorNumber(error: unknown): number | undefined {
  const { errCode, code } = (error ?? {}) as { errCode?: unknown; code?: unknown };
  const number = errCode ?? code;
  return typeof number === 'number' ? number : undefined;
}

/** Calls the listener for each link with which WeChat returns to the app after an authorization. */
export function onWeChatReturn(
  listener: (result: { code: string | null; state: string | null }) => void,
): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => {
    if (!url.includes(WECHAT_CONFIG.APP_ID) || !url.includes('/oauth')) return;
    const query = new URL(url).searchParams;
    listener({ code: query.get('code'), state: query.get('state') });
  });
  return () => subscription.remove();
}

/** Calls the listener once, when the app next leaves the foreground. */
export function onLeavingApp(listener: () => void): () => void {
  const stop = onLeaveForeground(() => {
    stop();
    listener();
  });
  return stop;
}
