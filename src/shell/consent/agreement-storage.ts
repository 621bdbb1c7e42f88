import { asFlag, storedValue } from '@/platform/storage/stored-value';

const FAILURES = { get: '读取失败', set: '保存失败', remove: '清除失败' };

const accepted = storedValue('tidewick_agreement_accepted', asFlag, false, (action, error) =>
  console.warn(`[Agreement Storage] ${FAILURES[action]}:`, error),
);

/** Whether the user has accepted the user agreement and the privacy policy. */
export const hasAgreedToTerms = accepted.get;

export async function setAgreementAccepted(): Promise<void> {
  await accepted.set(true);
}

/** Makes the app ask for the agreements again at the next start. */
export async function clearAgreement(): Promise<void> {
  await accepted.remove();
}
