import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

/** After this time in the background, the app's content counts as outdated. In milliseconds. */
const LONG_ABSENCE = 1_800_000;

/**
 * Calls `onReturn` when the app returns to the foreground after a long time, even if the calling
 * screen is not focused. Time spent on other screens of the app doesn't count.
 */
export function useReturnAfterLongAbsence(onReturn: () => void): void {
  const handleReturn = useEffectEvent(onReturn);
  useEffect(() => {
    let leftAt: number | undefined;
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') {
        leftAt = Date.now();
        return;
      }
      const isLong = leftAt !== undefined && Date.now() - leftAt >= LONG_ABSENCE;
      leftAt = undefined;
      if (isLong) handleReturn();
    });
    return () => subscription.remove();
  }, []);
}
