import { useState } from 'react';
import { Keyboard } from 'react-native';

import { AGREEMENT_TITLES, getAgreementUrls } from '@/shell/web/agreement-urls';

/** State of the `WebViewModal` that shows an agreement. */
export function useAgreementModal() {
  const [webviewModal, setWebviewModal] = useState({ visible: false, url: '', title: '' });

  const open = (url: string, title: string) => {
    Keyboard.dismiss();
    setWebviewModal({ visible: true, url, title });
  };

  return {
    webviewModal,
    openServiceAgreement: () => open(getAgreementUrls().service, AGREEMENT_TITLES.service),
    openPrivacyPolicy: () => open(getAgreementUrls().privacy, AGREEMENT_TITLES.privacy),
    /** Keeps the URL, so that the page stays visible during the exit animation. */
    closeWebview: () => setWebviewModal({ ...webviewModal, visible: false }),
  };
}
