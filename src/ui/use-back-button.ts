import { use, useEffectEvent, useLayoutEffect } from 'react';

import { addBackHandler } from '@/platform/navigation/back-button';

import {
  areOverlaysHidden,
  InsideLoginContext,
  onOverlaysHiddenChange,
  useOverlay,
} from './overlays';

/**
 * While `open`, the back button calls `onBack` instead of leaving the page. `onClose` is called
 * when the app itself opens another page, for a link or a notification. Pass it if `onBack` asks a
 * question first or does more than close.
 */
export function useBackButton(open: boolean, onBack: () => void, onClose = onBack) {
  const goBack = useEffectEvent(onBack);
  const isInFront = use(InsideLoginContext);
  // A layout effect: the user may go back as soon as the overlay is visible.
  useLayoutEffect(() => {
    if (!open) return;
    const addHandler = () => addBackHandler(() => goBack());
    return isInFront ? addHandler() : addHandlerUnlessHidden(addHandler);
  }, [open, isInFront]);
  useOverlay(open, onClose);
}

/**
 * Keeps a back button handler registered, except while the login hides the overlays. After the
 * login, the overlays register again in the order in which they were opened.
 */
function addHandlerUnlessHidden(addHandler: () => () => void): () => void {
  let release = areOverlaysHidden() ? undefined : addHandler();
  const stopListening = onOverlaysHiddenChange((isHidden) => {
    release?.();
    release = isHidden ? undefined : addHandler();
  });
  return () => {
    stopListening();
    release?.();
  };
}
