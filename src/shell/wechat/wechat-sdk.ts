import { findNativeModule } from '@/platform/native-module';

/** Where in WeChat the content is shared. */
export enum WeChatScene {
  /** A chat. */
  Session = 0,
  /** WeChat Moments, the feed that the user's friends see. */
  Timeline = 1,
  Favorite = 2,
}

export interface WeChatAuthResponse {
  code?: string;
  state?: string;
}

export interface WeChatShareResult {
  /** 0 is success. */
  errCode: number;
  errStr?: string;
}

export interface SharedWebpage {
  title: string;
  description: string;
  webpageUrl: string;
  thumbImageUrl: string;
  scene: WeChatScene;
}

export interface SharedImage {
  imageUrl: string;
  scene: WeChatScene;
}

/** The part of WeChat's native module that the app uses. */
export interface WeChatSdk {
  registerApp(appId: string, universalLink: string): Promise<boolean>;
  isWXAppInstalled(): Promise<boolean>;
  /** Rejects with an error that has a numeric `errCode` or `code`. */
  sendAuthRequest(
    scope: string,
    state: string,
    onLaunch: (error?: string | null) => void,
  ): Promise<WeChatAuthResponse>;
  shareWebpage(page: SharedWebpage): Promise<WeChatShareResult>;
  shareImage(image: SharedImage): Promise<WeChatShareResult>;
  openWXApp(): Promise<unknown>;
}

export function findWeChatSdk(): WeChatSdk | null {
  return findNativeModule<WeChatSdk>('WeChatSDK');
}

export function requireWeChatSdk(): WeChatSdk {
  const sdk = findWeChatSdk();
  if (!sdk) throw new Error('微信 SDK 不可用');
  return sdk;
}
