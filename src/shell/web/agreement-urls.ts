import { getHost } from '@/services/api/environment';

/** The addresses of the user agreement and the privacy policy, in the environment now in force. */
export function getAgreementUrls() {
  const host = getHost('h5');
  return { service: `${host}/service`, privacy: `${host}/privacy` };
}
