import { APP_SCHEME } from '@/brand';
import { closeLayers } from '@/ui/layers';

import { isLoginModalOpen } from '../auth/login-modal';
import { resolveIntentUrl } from './resolve-intent-url';

/**
 * The way back from a WeChat authorisation, which has a screen of its own. Only the path tells: any
 * link may carry such a text in its query, and what passes here is not checked again.
 */
const WECHAT_RETURN = new RegExp(
  `^(?:${APP_SCHEME}://|https?://[^/?#\\\\]+/|/)(app/)?(wx[0-9a-f]+/oauth(?:[?#].*)?)$`,
  'i',
);

/** Tells the router what to open for a link that the system hands over; empty for nothing. */
export function redirectSystemPath({ path }: { path: string }): string {
  const [isWeChatReturn, appFolder, route] = WECHAT_RETURN.exec(path) ?? [];
  if (!isWeChatReturn) {
    closeLayers();
    return resolveIntentUrl(path) ?? '/(tabs)';
  }
  // The open login takes its answer from WeChat itself.
  if (isLoginModalOpen()) return '';
  return appFolder ? path : `/app/${route}`;
}
