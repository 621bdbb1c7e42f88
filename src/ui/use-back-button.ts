import { use, useEffectEvent, useLayoutEffect } from 'react';

import { holdBackButton } from '@/platform/navigation/back-button';

import { areLayersAside, InFront, onLayersAside, useLayer } from './layers';

/**
 * While `open`, going back calls `onBack` and leaves the page where it is. `onClose` is called when
 * the app itself opens another page, for a link or a notification: give it where `onBack` asks a
 * question first, or has consequences.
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
