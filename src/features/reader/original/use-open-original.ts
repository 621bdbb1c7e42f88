import { useNavigation, useRouter } from 'expo-router';
import { Platform } from 'react-native';

import { canScriptPage } from '@/platform/web-pages/outside-page';

import { setExpandedPassage } from './expanded-passage';
import { openOriginalInSystemBrowser } from './open-in-browser';
import { shouldUseInAppWebView } from './original-rules';

/** Whether the page opens inside the app, where passages in it can be located. */
export const opensInApp = (url: string) => shouldUseInAppWebView(Platform.OS) || canScriptPage(url);

/**
 * `openOriginal` opens an article's original page in full screen, or in the system's browser if the
 * app can't run scripts in the page. It does nothing while another screen is on top.
 */
export function useOpenOriginal() {
  const router = useRouter();
  const navigation = useNavigation();

  const openOriginal = (untrimmedUrl: string) => {
    const url = untrimmedUrl.trim();
    if (!url || !navigation.isFocused()) return;
    if (!opensInApp(url)) return void openOriginalInSystemBrowser(url);
    setExpandedPassage(undefined);
    router.push({ pathname: '/original-web', params: { url } });
  };
  return { openOriginal };
}
