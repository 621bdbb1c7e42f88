import { useEffectEvent, useLayoutEffect } from 'react';

import { holdBackButton } from '@/platform/navigation/back-button';

import { useLayer } from './layers';

/**
 * While `open`, going back closes what lies over the page and leaves the page where it is. Where
 * going back does something else first, `onClose` closes it at once.
 */
export function useBackButton(open: boolean, onBack: () => void, onClose = onBack) {
  const goBack = useEffectEvent(onBack);
  // Before it shows: a reader may go back at once.
  useLayoutEffect(() => (open ? holdBackButton(() => goBack()) : undefined), [open]);
  useLayer(open, onClose);
}
