import { BRAND_NAME } from '@/brand';
import { getHost } from '@/services/http/environment';

/** The URLs of the user agreement and the privacy policy in the current environment. */
export function getAgreementUrls() {
  const host = getHost('h5');
  return { service: `${host}/service`, privacy: `${host}/privacy` };
}

export const AGREEMENT_TITLES = {
  service: `${BRAND_NAME}用户协议`,
  privacy: `${BRAND_NAME}隐私政策`,
};
