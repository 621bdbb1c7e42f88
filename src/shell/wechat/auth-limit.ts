import { AppState } from 'react-native';

/** Long enough for a user who first has to log in to WeChat, in milliseconds. */
export const WECHAT_AUTH_LIMIT = 60_000;

export class WeChatAuthTimeout extends Error {
  constructor() {
    super('微信授权超时，请重试');
  }
}

/**
 * Rejects if WeChat's authorization takes longer than `limit` milliseconds. Timers may stop while
 * the user is in WeChat, so the time is checked again when the user returns.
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
