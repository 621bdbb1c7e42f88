import { AppState } from 'react-native';

import {
  isGuideOverlayVisible,
  subscribeGuideOverlayVisibility,
} from '@/shell/guides/guide-visibility';
import { areOverlaysHidden, onOverlaysHiddenChange } from '@/ui/overlays';

const SETTLING = 500;
const PAUSE = 1000;

/** A guide or a login is open. */
const isBusy = () => isGuideOverlayVisible() || areOverlaysHidden();

function onBusyChange(listener: () => void): () => void {
  const stops = [subscribeGuideOverlayVisibility(listener), onOverlaysHiddenChange(listener)];
  return () => stops.forEach((stop) => stop());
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

  function look() {
    if (AppState.currentState !== 'active') waitForReader();
    else if (isBusy()) waitForEnd();
    else stopWaiting = after(SETTLING, () => (isBusy() ? look() : act()));
  }

  function waitForReader() {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return;
      subscription.remove();
      look();
    });
    stopWaiting = () => subscription.remove();
  }

  function waitForEnd() {
    let stopTimer = () => {};
    const unsubscribe = onBusyChange(() => {
      stopTimer();
      if (isBusy()) return;
      stopTimer = after(PAUSE, () => {
        unsubscribe();
        look();
      });
    });
    stopWaiting = () => {
      stopTimer();
      unsubscribe();
    };
  }

  look();
  return () => stopWaiting();
}
