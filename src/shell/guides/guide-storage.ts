import { asFlag, storedValue } from '@/platform/storage/stored-value';

import { HOME_GUIDE_STEPS, SUBSCRIPTION_GUIDE_STEPS } from './guide-steps';

// Each step is shown once per installation. If its mark can't be read or written, the user sees the
// step again after a restart.

const shownMark = (id: string) => storedValue(`tidewick_guide_step_${id}`, asFlag, false);

export function hasShownGuideStep(id: string): Promise<boolean> {
  return shownMark(id).get();
}

export async function hasShownAllGuideSteps(ids: readonly string[]): Promise<boolean> {
  const shown = await Promise.all(ids.map(hasShownGuideStep));
  return shown.every(Boolean);
}

export async function markGuideStepShown(id: string): Promise<void> {
  await shownMark(id).set(true);
}

export async function clearGuideStep(id: string): Promise<void> {
  await shownMark(id).remove();
}

export async function clearAllGuideSteps(): Promise<void> {
  const steps = [...SUBSCRIPTION_GUIDE_STEPS, ...HOME_GUIDE_STEPS];
  await Promise.all(steps.map(({ id }) => clearGuideStep(id)));
}
