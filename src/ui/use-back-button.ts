import { useEffectEvent, useLayoutEffect } from 'react';

import { holdBackButton } from '@/platform/navigation/back-button';

/** While `open`, going back closes what lies over the page and leaves the page where it is. */
export function useBackButton(open: boolean, onBack: () => void) {
  const goBack = useEffectEvent(onBack);
  // Before it shows: a reader may go back at once.
  useLayoutEffect(() => (open ? holdBackButton(() => goBack()) : undefined), [open]);
}
