import { AppState } from 'react-native';

const AUTH_LIMIT = 15_000;

export class WeChatAuthTimeout extends Error {
  constructor() {
    super('微信授权超时，请重试');
  }
}

/**
 * Gives up waiting for WeChat's authorisation after 15 seconds. Timers may rest while the reader is
 * in WeChat, so the clock is looked at again when they come back.
 */
export function withinAuthLimit<T>(authorisation: Promise<T>): Promise<T> {
  const startedAt = Date.now();
  return new Promise((resolve, reject) => {
    const giveUp = () => {
      stop();
      reject(new WeChatAuthTimeout());
    };
    const timer = setTimeout(giveUp, AUTH_LIMIT);
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active' && Date.now() - startedAt > AUTH_LIMIT) giveUp();
    });
    const stop = () => {
      clearTimeout(timer);
      subscription.remove();
    };
    authorisation.finally(stop).then(resolve, reject);
  });
}
