import { use, useEffectEvent, useLayoutEffect } from 'react';

import { holdBackButton } from '@/platform/navigation/back-button';

import { areLayersAside, InFront, onLayersAside, useLayer } from './layers';

/**
 * While `open`, going back closes what lies over the page and leaves the page where it is. Where
 * going back does something else first, or the reader's own closing means more than that, `onClose`
 * only closes it.
 */
export function useBackButton(open: boolean, onBack: () => void, onClose = onBack) {
  const goBack = useEffectEvent(onBack);
  const isInFront = use(InFront);
  // Before it shows: a reader may go back at once.
  useLayoutEffect(() => {
    if (!open) return;
    const hold = () => holdBackButton(() => goBack());
    return isInFront ? hold() : holdUnlessAside(hold);
  }, [open, isInFront]);
  useLayer(open, onClose);
}

/** What comes back from aside holds the button in the order in which it was opened. */
function holdUnlessAside(hold: () => () => void): () => void {
  let letGo = areLayersAside() ? undefined : hold();
  const stopListening = onLayersAside((isAside) => {
    letGo?.();
    letGo = isAside ? undefined : hold();
  });
  return () => {
    stopListening();
    letGo?.();
  };
}
