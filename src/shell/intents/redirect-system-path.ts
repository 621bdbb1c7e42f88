import { APP_SCHEME } from '@/brand';
import { isLoginModalOpen } from '@/shell/auth/login-modal';
import { closeOverlays } from '@/ui/overlays';

import { resolveIntentUrl } from './resolve-intent-url';

/**
 * Matches the link with which WeChat returns to the app after an authorization. The pattern covers
 * the whole link, because a matching link skips the checks of `resolveIntentUrl`, and any other
 * link could contain the same text in its query.
 */
const WECHAT_RETURN = new RegExp(
  `^(?:${APP_SCHEME}://|https?://[^/?#\\\\]+/|/)(app/)?(wx[0-9a-f]+/oauth(?:[?#].*)?)$`,
  'i',
);

/**
 * Returns the route that the router opens for a link from the system. An empty string opens
 * nothing.
 */
export function redirectSystemPath({ path }: { path: string }): string {
  const [isWeChatReturn, appFolder, route] = WECHAT_RETURN.exec(path) ?? [];
  if (!isWeChatReturn) {
    closeOverlays();
    return resolveIntentUrl(path) ?? '/(tabs)';
  }
  // The open login screen gets the result from the WeChat SDK.
  if (isLoginModalOpen()) return '';
  return appFolder ? path : `/app/${route}`;
}
