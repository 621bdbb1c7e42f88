import { AgreementCheckbox } from './AgreementCheckbox';
import { useLoginAnalytics } from './login-analytics';
import { useAgreementModal } from './use-agreement-modal';
import { WebViewModal } from './WebViewModal';

interface LoginAgreementProps {
  agreed: boolean;
  onChange: (agreed: boolean) => void;
}

/** The checkbox with which the user accepts the agreements, and links that open them. */
export function LoginAgreement({ agreed, onChange }: LoginAgreementProps) {
  const analytics = useLoginAnalytics();
  const { webviewModal, openServiceAgreement, openPrivacyPolicy, closeWebview } =
    useAgreementModal();

  return (
    <>
      <AgreementCheckbox
        agreed={agreed}
        onToggle={() => {
          analytics.agreementToggled(!agreed);
          onChange(!agreed);
        }}
        onServicePress={() => {
          analytics.agreementClicked('service');
          openServiceAgreement();
        }}
        onPrivacyPress={() => {
          analytics.agreementClicked('privacy');
          openPrivacyPolicy();
        }}
      />
      <WebViewModal {...webviewModal} onClose={closeWebview} />
    </>
  );
}
