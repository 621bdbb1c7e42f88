import { create } from 'zustand';

import { asText, storedValue } from '@/platform/storage/stored-value';
import { getOpStatus, reportOpStatus } from '@/services/api/status';
import { OpStatusType } from '@/services/api/types/status';

/** Stands while the server has yet to learn that the reader has finished the first run. */
const unreportedMark = storedValue('tidewick_onboarding_unreported', asText, null);
const FIRST_RETRY = 5_000;

/** Null until the first answer; a failed question leaves it as it was. */
export const useOnboardingStatus = create<boolean | null>()(() => null);
const listeners = new Set<() => void>();

export async function hasCompletedOnboarding(): Promise<boolean> {
  if (await unreportedMark.get()) {
    setOnboardingStatusCache(true);
    void reportCompletion();
    return true;
  }
  try {
    const answer = await getOpStatus({ report_type: OpStatusType.OnboardingCompleted });
    // The reader may have finished while the question was under way.
    setOnboardingStatusCache(getOnboardingStatusSync() === true || Boolean(answer?.value));
  } catch {
    // Asked again next time.
  }
  return getOnboardingStatusSync() === true;
}

export const getOnboardingStatusSync = useOnboardingStatus.getState;

export function setOnboardingStatusCache(status: boolean): void {
  useOnboardingStatus.setState(status);
}

/**
 * Lets the reader into the tabs from now on, and tells the server. Where that fails it is tried
 * again, also after a restart; the promise waits for the first attempt only.
 */
export async function completeOnboarding(): Promise<void> {
  setOnboardingStatusCache(true);
  await unreportedMark.set('1');
  await reportCompletion();
}

async function reportCompletion(retryAfter = FIRST_RETRY): Promise<void> {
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
