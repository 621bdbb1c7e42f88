import { useState } from 'react';
import { Keyboard } from 'react-native';

import { AGREEMENT_TITLES, getAgreementUrls } from '@/shell/web/agreement-urls';

/** The agreement that a reader has opened, for a `WebViewModal` to show. */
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
    /** The page stays in its sheet while that slides away. */
    closeWebview: () => setWebviewModal({ ...webviewModal, visible: false }),
  };
}
