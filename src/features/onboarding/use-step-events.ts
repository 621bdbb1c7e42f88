import { useEffect } from 'react';

import { useAnalytics } from '@/shell/analytics/analytics';

/** Reports that an onboarding step is shown and, on unmount, for how long it was. */
export function useStepEvents(step: 'promotion' | 'interest' | 'subscription'): void {
  const { capture } = useAnalytics();
  useEffect(() => {
    const shownAt = Date.now();
    capture(`onboarding_${step}_viewed`);
    return () => capture(`onboarding_${step}_duration`, { duration: Date.now() - shownAt });
  }, [capture, step]);
}
