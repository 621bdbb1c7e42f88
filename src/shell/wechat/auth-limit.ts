import { AppState } from 'react-native';

/** Time enough to log in to WeChat first, in milliseconds. */
export const WECHAT_AUTH_LIMIT = 60_000;

export class WeChatAuthTimeout extends Error {
  constructor() {
    super('微信授权超时，请重试');
  }
}

/**
 * Gives up waiting for WeChat's authorisation after `limit` milliseconds. Timers may rest while the
 * reader is in WeChat, so the clock is looked at again when they come back.
 */
export function withinAuthLimit<T>(authorisation: Promise<T>, limit: number): Promise<T> {
  const startedAt = Date.now();
  return new Promise((resolve, reject) => {
    const giveUp = () => {
      stop();
      reject(new WeChatAuthTimeout());
    };
    const timer = setTimeout(giveUp, limit);
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active' && Date.now() - startedAt > limit) giveUp();
    });
    const stop = () => {
      clearTimeout(timer);
      subscription.remove();
    };
    authorisation.finally(stop).then(resolve, reject);
  });
}
