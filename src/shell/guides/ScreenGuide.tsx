import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';

import { useModalQueue } from '@/shell/popups/ModalQueueProvider';

import { FeatureGuideOverlay } from './FeatureGuideOverlay';
import { useFeatureGuide } from './FeatureGuideProvider';
import type { GuideStep } from './guide-steps';
import { hasShownAllGuideSteps } from './guide-storage';

const SETTLING_DELAY = 500;

type ScreenGuideProps = {
  name: string;
  steps: readonly GuideStep[];
  /** False while the guide's targets are still loading. */
  ready?: boolean;
};

/** Runs a guide whenever its screen gains focus, until the user has seen every step. */
export function ScreenGuide({ name, steps, ready = true }: ScreenGuideProps) {
  const { measureTarget, getTargetRect } = useFeatureGuide();
  const [visible, setVisible] = useState(false);
  const { activeId: popup } = useModalQueue();
  // Wait for a visible popup to close: the guide's modal would open on top of it.
  const canStart = useIsFocused() && ready && popup === null;

  useEffect(() => {
    if (!canStart) return;
    let cancelled = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    void hasShownAllGuideSteps(steps.map(({ id }) => id)).then((seen) => {
      if (!seen && !cancelled) timer = setTimeout(() => setVisible(true), SETTLING_DELAY);
    });
    return () => {
      cancelled = true;
      clearTimeout(timer);
      setVisible(false);
    };
  }, [canStart, steps]);

  return (
    <FeatureGuideOverlay
      visible={visible}
      guideName={name}
      steps={steps}
      getTargetRect={(id) => {
        // Measuring can be asynchronous. The overlay calls this function again if it gets null.
        measureTarget(id, () => {});
        return getTargetRect(id);
      }}
      onClose={() => setVisible(false)}
    />
  );
}
