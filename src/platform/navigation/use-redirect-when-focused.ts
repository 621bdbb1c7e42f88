import { useIsFocused, useNavigation } from 'expo-router';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';

import { useIsMounted } from '@/platform/use-is-mounted';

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
 * For navigation after a screen's work is done. Returns a function that calls `act` at once or, if
 * another screen is on top, when the user returns to this one. After an unmount, `act` isn't
 * called.
 */
export function useRunWhenFocused(): (act: () => void) => void {
  const navigation = useNavigation();
  const isMounted = useIsMounted();
  const [pendingCall, setPendingCall] = useState<{ act: () => void }>();
  useRedirectWhenFocused(pendingCall !== undefined, () => {
    setPendingCall(undefined);
    pendingCall?.act();
  });
  return useCallback(
    (act) => {
      if (!isMounted()) return;
      // Not later: when the caller's task ends, its button works again.
      if (navigation.isFocused()) act();
      else setPendingCall({ act });
    },
    [navigation, isMounted],
  );
}
