import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';

import { useModalQueue } from '@/shell/popups/ModalQueueProvider';

import { useFeatureGuide } from './FeatureGuideProvider';
import { FeatureGuideOverlay } from './FeatureGuideOverlay';
import type { GuideStep } from './guide-steps';
import { hasShownAllGuideSteps } from './guide-storage';

const SETTLING_DELAY = 500;

type ScreenGuideProps = {
  name: string;
  steps: readonly GuideStep[];
  /** False while what the guide points at is still loading. */
  ready?: boolean;
};

/** Runs a guide on the screen that draws it, at each focus until the reader has seen every step. */
export function ScreenGuide({ name, steps, ready = true }: ScreenGuideProps) {
  const { measureTarget, getTargetRect } = useFeatureGuide();
  const [visible, setVisible] = useState(false);
  const { activeId: popup } = useModalQueue();
  // A guide's window would lie over a popup that came first.
  const due = useIsFocused() && ready && popup === null;

  useEffect(() => {
    if (!due) return;
    let left = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    void hasShownAllGuideSteps(steps.map(({ id }) => id)).then((seen) => {
      if (!seen && !left) timer = setTimeout(() => setVisible(true), SETTLING_DELAY);
    });
    return () => {
      left = true;
      clearTimeout(timer);
      setVisible(false);
    };
  }, [due, steps]);

  return (
    <FeatureGuideOverlay
      visible={visible}
      guideName={name}
      steps={steps}
      getTargetRect={(id) => {
        // Where measuring takes a moment, the overlay's next look finds the answer.
        measureTarget(id, () => {});
        return getTargetRect(id);
      }}
      onClose={() => setVisible(false)}
    />
  );
}
