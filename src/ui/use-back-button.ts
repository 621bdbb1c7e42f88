import { use, useEffectEvent, useLayoutEffect } from 'react';

import { holdBackButton } from '@/platform/navigation/back-button';

import { areLayersAside, InFront, onLayersAside, useLayer } from './layers';

/**
 * While `open`, the back button calls `onBack` instead of leaving the page. `onClose` is called
 * when the app itself opens another page, for a link or a notification. Pass it if `onBack` asks a
 * question first or does more than close.
 */
export function useBackButton(open: boolean, onBack: () => void, onClose = onBack) {
  const goBack = useEffectEvent(onBack);
  const isInFront = use(InFront);
  // A layout effect: the user may go back as soon as the overlay is visible.
  useLayoutEffect(() => {
    if (!open) return;
    const hold = () => holdBackButton(() => goBack());
    return isInFront ? hold() : holdUnlessAside(hold);
  }, [open, isInFront]);
  useLayer(open, onClose);
}

/**
 * Releases the back button while the login hides the overlays. After the login they take it again
 * in the order in which they were opened.
 */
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
