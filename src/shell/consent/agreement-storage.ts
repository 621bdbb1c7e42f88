import { keyValueStore } from '@/platform/key-value-store';

const STORAGE_KEY = 'tidewick_agreement_accepted';

/** Whether the reader has accepted the user agreement and the privacy policy. */
export async function hasAgreedToTerms(): Promise<boolean> {
  try {
    return (await keyValueStore.getItem(STORAGE_KEY)) === 'true';
  } catch (error) {
    console.warn('[Agreement Storage] 读取失败:', error);
    return false;
  }
}

export async function setAgreementAccepted(): Promise<void> {
  try {
    await keyValueStore.setItem(STORAGE_KEY, 'true');
  } catch (error) {
    console.warn('[Agreement Storage] 保存失败:', error);
  }
}

/** The agreements are asked for again at the next start. */
export async function clearAgreement(): Promise<void> {
  try {
    await keyValueStore.removeItem(STORAGE_KEY);
  } catch (error) {
    console.warn('[Agreement Storage] 清除失败:', error);
  }
}
