import { AppState } from 'react-native';

import {
  isGuideOverlayVisible,
  subscribeGuideOverlayVisibility,
} from '@/shell/guides/guide-visibility';
import { areOverlaysHidden, onOverlaysHiddenChange } from '@/ui/overlays';

const SETTLING_DELAY = 500;
/** In milliseconds. A guide that is hidden for a shorter time is only between two steps. */
const GUIDE_PAUSE = 1000;

/** A guide or a login is open. */
const isBusy = () => isGuideOverlayVisible() || areOverlaysHidden();

function onBusyChange(listener: () => void): () => void {
  const unsubscribers = [
    subscribeGuideOverlayVisibility(listener),
    onOverlaysHiddenChange(listener),
  ];
  return () => unsubscribers.forEach((stop) => stop());
}

/**
 * Calls `act` when the app is in the foreground and neither a guide nor a login is open. Returns a
 * function that cancels it.
 */
export function whenNothingIsOpen(act: () => void): () => void {
  let stopWaiting = () => {};

  function after(delay: number, next: () => void) {
    const timer = setTimeout(next, delay);
    return () => clearTimeout(timer);
  }

  function check() {
    if (AppState.currentState !== 'active') waitForForeground();
    else if (isBusy()) waitUntilClosed();
    else stopWaiting = after(SETTLING_DELAY, () => (isBusy() ? check() : act()));
  }

  function waitForForeground() {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return;
      subscription.remove();
      check();
    });
    stopWaiting = () => subscription.remove();
  }

  function waitUntilClosed() {
    let stopTimer = () => {};
    const unsubscribe = onBusyChange(() => {
      stopTimer();
      if (isBusy()) return;
      stopTimer = after(GUIDE_PAUSE, () => {
        unsubscribe();
        check();
      });
    });
    stopWaiting = () => {
      stopTimer();
      unsubscribe();
    };
  }

  check();
  return () => stopWaiting();
}
