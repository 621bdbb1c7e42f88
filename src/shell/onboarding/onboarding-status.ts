import { create } from 'zustand';

import { asText, storedValue } from '@/platform/storage/stored-value';
import { getOpStatus, reportOpStatus } from '@/services/api/status';
import { OpStatusType } from '@/services/api/types/status';

/** Set while the server doesn't know yet that the user has finished the onboarding. */
const unreportedMark = storedValue('tidewick_onboarding_unreported', asText, null);
const FIRST_RETRY_DELAY = 5_000;

/** Whether the user has finished the onboarding. Null until the app knows. */
export const useOnboardingStatus = create<boolean | null>()(() => null);
const listeners = new Set<() => void>();

export async function hasCompletedOnboarding(): Promise<boolean> {
  if (await unreportedMark.get()) {
    setOnboardingStatusCache(true);
    void reportCompletion();
    return true;
  }
  try {
    const response = await getOpStatus({ report_type: OpStatusType.OnboardingCompleted });
    // The user may have finished the onboarding while the request was running.
    setOnboardingStatusCache(getOnboardingStatusSync() === true || Boolean(response?.value));
  } catch {
    // The next call sends the request again.
  }
  return getOnboardingStatusSync() === true;
}

export const getOnboardingStatusSync = useOnboardingStatus.getState;

export function setOnboardingStatusCache(status: boolean): void {
  useOnboardingStatus.setState(status);
}

/**
 * Gives the user access to the tabs immediately, and reports the completion to the server. A failed
 * report is retried, also after a restart. The promise only waits for the first attempt.
 */
export async function completeOnboarding(): Promise<void> {
  setOnboardingStatusCache(true);
  await unreportedMark.set('1');
  await reportCompletion();
}

async function reportCompletion(retryAfter = FIRST_RETRY_DELAY): Promise<void> {
  try {
    await reportOpStatus({ report_type: OpStatusType.OnboardingCompleted, value: '1' });
  } catch (error) {
    console.warn('[ChannelsScreen] Failed to report op status:', error);
    setTimeout(() => void reportCompletion(retryAfter * 4), retryAfter);
    return;
  }
  await unreportedMark.remove();
}

export function onOnboardingCompleted(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

export function notifyOnboardingCompleted(): void {
  listeners.forEach((listener) => listener());
}
