import { useIsFocused, useNavigation } from 'expo-router';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';

/**
 * Calls `redirect`, which opens another screen, once `isDue` is true and this screen is focused.
 * Before that, it waits for a timer and checks the focus again: a link or notification first closes
 * the login and then opens its own page, which `redirect` must not replace.
 */
export function useRedirectWhenFocused(isDue: boolean, redirect: () => void, delay = 0): void {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const act = useEffectEvent(redirect);
  useEffect(() => {
    if (!isDue || !isFocused) return;
    const timer = setTimeout(() => {
      if (navigation.isFocused()) act();
    }, delay);
    return () => clearTimeout(timer);
  }, [isDue, isFocused, navigation, delay]);
}

/**
 * For navigation after a screen's work is done. Returns a function that calls `act` after a timeout
 * of 0 or, if another screen is on top, when the user returns to this one. After an unmount, `act`
 * isn't called.
 */
export function useRunWhenFocused(): (act: () => void) => void {
  const [pendingCall, setPendingCall] = useState<{ act: () => void }>();
  useRedirectWhenFocused(pendingCall !== undefined, () => {
    setPendingCall(undefined);
    pendingCall?.act();
  });
  return useCallback((act) => setPendingCall({ act }), []);
}
