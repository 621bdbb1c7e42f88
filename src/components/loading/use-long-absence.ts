import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

/** After so long in the background what the app shows is old, in milliseconds. */
const LONG_ABSENCE = 1_800_000;

/**
 * Tells the calling screen, on show or not, that the reader is back in the app after a long time.
 * Time that they spend on another screen doesn't count.
 */
export function useLongAbsence(onReturn: () => void): void {
  const comeBack = useEffectEvent(onReturn);
  useEffect(() => {
    let leftAt: number | undefined;
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') {
        leftAt = Date.now();
        return;
      }
      const isLong = leftAt !== undefined && Date.now() - leftAt >= LONG_ABSENCE;
      leftAt = undefined;
      if (isLong) comeBack();
    });
    return () => subscription.remove();
  }, []);
}
