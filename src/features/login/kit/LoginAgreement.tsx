import { useState } from 'react';
import { Keyboard } from 'react-native';

import { BRAND_NAME } from '@/brand';
import { getAgreementUrls } from '@/shell/web/agreement-urls';

import { AgreementCheckbox } from './AgreementCheckbox';
import { loginAnalytics } from './login-analytics';
import { WebViewModal } from './WebViewModal';

interface LoginAgreementProps {
  agreed: boolean;
  onChange: (agreed: boolean) => void;
}

const TITLES = { service: `${BRAND_NAME}用户协议`, privacy: `${BRAND_NAME}隐私政策` };

/** The tick that a login needs, and the agreements to read before it. */
export function LoginAgreement({ agreed, onChange }: LoginAgreementProps) {
  const [page, setPage] = useState({ visible: false, url: '', title: '' });

  const open = (agreement: keyof typeof TITLES) => {
    loginAnalytics.agreementClicked(agreement);
    Keyboard.dismiss();
    setPage({ visible: true, url: getAgreementUrls()[agreement], title: TITLES[agreement] });
  };

  return (
    <>
      <AgreementCheckbox
        agreed={agreed}
        onToggle={() => {
          loginAnalytics.agreementToggled(!agreed);
          onChange(!agreed);
        }}
        onServicePress={() => open('service')}
        onPrivacyPress={() => open('privacy')}
      />
      <WebViewModal {...page} onClose={() => setPage({ ...page, visible: false })} />
    </>
  );
}
