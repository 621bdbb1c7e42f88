import { randomUUID } from 'expo-crypto';
import { Linking } from 'react-native';

import { onLeaveForeground } from '@/platform/foreground';
import { WECHAT_CONFIG } from '@/settings';

import type { WeChatAuthResponse, WeChatSdk } from './wechat-sdk';

/** What a login in WeChat tells on its way. */
export interface WeChatLoginObservers {
  /** WeChat was opened, or couldn't be. */
  onLaunchResult?(error?: string | null): void;
  /** The reader has left the app for the first time. */
  onAppBackgrounded?(): void;
  /** The authorisation has ended: 0, or the error's number. */
  onAuthRespReceived?(code: number): void;
  /** A link has led back from WeChat. */
  onUrlCallback?(hasCode: boolean): void;
}

/** Only an answer that brings this text back belongs to the request that was sent with it. */
export function newAuthState(): string {
  return randomUUID();
}

/** Asks WeChat to authorise the app; fails with WeChat's own error. */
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

/** The number that WeChat gives an error, if any. */
export function errorNumber(error: unknown): number | undefined {
  const { errCode, code } = (error ?? {}) as { errCode?: unknown; code?: unknown };
  const number = errCode ?? code;
  return typeof number === 'number' ? number : undefined;
}

/** Hears the links by which WeChat leads back to the app after an authorisation. */
export function onWeChatReturn(
  listener: (answer: { code: string | null; state: string | null }) => void,
): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => {
    if (!url.includes(WECHAT_CONFIG.APP_ID) || !url.includes('/oauth')) return;
    const query = new URL(url).searchParams;
    listener({ code: query.get('code'), state: query.get('state') });
  });
  return () => subscription.remove();
}

/** Calls the listener at most once. */
export function onLeavingApp(listener: () => void): () => void {
  const stop = onLeaveForeground(() => {
    stop();
    listener();
  });
  return stop;
}
