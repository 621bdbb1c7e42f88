import { AppState } from 'react-native';

import {
  isGuideOverlayVisible,
  subscribeGuideOverlayVisibility,
} from '@/shell/guides/guide-visibility';

const SETTLING = 500;
const AFTER_GUIDE = 1000;

/**
 * Acts once the reader is in the app and no guide speaks to them. Returns how to call it off.
 */
export function whenQuiet(act: () => void): () => void {
  let stopWaiting = () => {};

  function after(delay: number, next: () => void) {
    const timer = setTimeout(next, delay);
    return () => clearTimeout(timer);
  }

  function look() {
    if (AppState.currentState !== 'active') waitForReader();
    else if (isGuideOverlayVisible()) waitForGuide();
    else stopWaiting = after(SETTLING, () => (isGuideOverlayVisible() ? look() : act()));
  }

  function waitForReader() {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return;
      subscription.remove();
      look();
    });
    stopWaiting = () => subscription.remove();
  }

  function waitForGuide() {
    let stopTimer = () => {};
    const unsubscribe = subscribeGuideOverlayVisibility((isVisible) => {
      stopTimer();
      if (isVisible) return;
      stopTimer = after(AFTER_GUIDE, () => {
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
