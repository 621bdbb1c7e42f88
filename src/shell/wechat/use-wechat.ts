import { useEffect, useRef, useState } from 'react';

import { WECHAT_CONFIG } from '@/settings';

import {
  errorNumber,
  newAuthState,
  onLeavingApp,
  onWeChatReturn,
  sendAuthRequest,
  type WeChatLoginObservers,
} from './wechat-auth';
import {
  findWeChatSdk,
  requireWeChatSdk,
  type SharedImage,
  type SharedWebpage,
  WeChatScene,
  type WeChatSdk,
  type WeChatShareResult,
} from './wechat-sdk';

export { WeChatScene };

type SceneOptional<Shared> = Omit<Shared, 'scene'> & { scene?: WeChatScene };

/** Registers the app with WeChat, and provides login and sharing. */
export function useWechat() {
  const [isWeChatInstalled, setInstalled] = useState(false);
  const [isRegistered, setRegistered] = useState(false);
  const stopObserving = useRef(() => {});

  useEffect(() => {
    const sdk = findWeChatSdk();
    if (!sdk) {
      console.log('WeChat SDK not available, skipping initialization');
      return;
    }
    const start = async () => {
      setRegistered(await sdk.registerApp(WECHAT_CONFIG.APP_ID, WECHAT_CONFIG.UNIVERSAL_LINK));
      setInstalled(await sdk.isWXAppInstalled());
    };
    start().catch((error) => console.error('WeChat SDK init error:', error));
  }, []);

  useEffect(() => () => stopObserving.current(), []);

  const requireInstalledWeChat = () => {
    const sdk = requireWeChatSdk();
    if (!isWeChatInstalled) throw new Error('请先安装微信');
    return sdk;
  };

  return {
    isWeChatInstalled,
    isRegistered,

    /**
     * `onAppBackgrounded` and `onUrlCallback` are called only for the newest login, and only while
     * the screen is mounted.
     */
    login: async (observers: WeChatLoginObservers = {}) => {
      const sdk = requireInstalledWeChat();
      stopObserving.current();
      const stop = subscribeToLoginEvents(observers);
      stopObserving.current = stop;
      return logIn(sdk, observers).finally(stop);
    },

    /** Call it when the screen stops waiting for a login. */
    forgetLogin: () => stopObserving.current(),

    shareWebpage: async ({ scene = WeChatScene.Session, ...page }: SceneOptional<SharedWebpage>) =>
      checkShared(await requireInstalledWeChat().shareWebpage({ ...page, scene })),

    shareImage: async ({ scene = WeChatScene.Session, imageUrl }: SceneOptional<SharedImage>) =>
      checkShared(await requireInstalledWeChat().shareImage({ imageUrl, scene })),

    openWeChatApp: async () => requireInstalledWeChat().openWXApp(),
  };
}

function subscribeToLoginEvents(observers: WeChatLoginObservers): () => void {
  const stopWatching = onLeavingApp(() => observers.onAppBackgrounded?.());
  const stopListening = onWeChatReturn(({ code }) => observers.onUrlCallback?.(Boolean(code)));
  return () => {
    stopWatching();
    stopListening();
  };
}

async function logIn(sdk: WeChatSdk, observers: WeChatLoginObservers) {
  const state = newAuthState();
  try {
    const response = await sendAuthRequest(sdk, state, observers);
    if (!response.code || response.state !== state) throw new Error('微信授权失败');
    return { code: response.code };
  } catch (error) {
    switch (errorNumber(error)) {
      case -4:
        throw new Error('微信授权已拒绝');
      case -2:
        throw new Error('微信授权已取消');
      default:
        throw error;
    }
  }
}

function checkShared(result: WeChatShareResult): WeChatShareResult {
  if (result.errCode !== 0) throw new Error(result.errStr || '分享失败');
  return result;
}
