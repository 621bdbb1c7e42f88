import { getOpStatus } from '@/services/api/status';
import { OpStatusType } from '@/services/api/types/status';

/** Unknown until the first answer; a failed question leaves it as it was. */
let finished: boolean | null = null;
const listeners = new Set<() => void>();

export async function hasCompletedOnboarding(): Promise<boolean> {
  try {
    const answer = await getOpStatus({ report_type: OpStatusType.OnboardingCompleted });
    finished = Boolean(answer?.value);
    return finished;
  } catch {
    return false;
  }
}

export const getOnboardingStatusSync = () => finished;

export function setOnboardingStatusCache(status: boolean): void {
  finished = status;
}

export function onOnboardingCompleted(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

export function notifyOnboardingCompleted(): void {
  listeners.forEach((listener) => listener());
}
