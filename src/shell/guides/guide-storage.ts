import { keyValueStore } from '@/platform/key-value-store';

import { HOME_GUIDE_STEPS, SUBSCRIPTION_GUIDE_STEPS } from './guide-steps';

// Each step is shown once per installation. A mark that can't be read or written only means that
// the reader sees the step again.

const markKey = (id: string) => `tidewick_guide_step_${id}`;

export async function hasShownGuideStep(id: string): Promise<boolean> {
  const mark = await keyValueStore.getItem(markKey(id)).catch(() => null);
  return mark === 'true';
}

export async function hasShownAllGuideSteps(ids: readonly string[]): Promise<boolean> {
  const shown = await Promise.all(ids.map(hasShownGuideStep));
  return shown.every(Boolean);
}

export async function markGuideStepShown(id: string): Promise<void> {
  await keyValueStore.setItem(markKey(id), 'true').catch(() => {});
}

export async function clearGuideStep(id: string): Promise<void> {
  await keyValueStore.removeItem(markKey(id)).catch(() => {});
}

export async function clearAllGuideSteps(): Promise<void> {
  const steps = [...SUBSCRIPTION_GUIDE_STEPS, ...HOME_GUIDE_STEPS];
  await Promise.all(steps.map(({ id }) => clearGuideStep(id)));
}
