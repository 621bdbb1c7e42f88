import { useIsFocused, useNavigation } from 'expo-router';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';

/**
 * Leads on from a screen as soon as that is due and nothing lies over it. A link or a notification
 * closes a login first and opens its page a moment later, which must not be what goes then.
 */
export function useWhenOnTop(isDue: boolean, leadOn: () => void, delay = 0): void {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const act = useEffectEvent(leadOn);
  useEffect(() => {
    if (!isDue || !isFocused) return;
    const timer = setTimeout(() => {
      if (navigation.isFocused()) act();
    }, delay);
    return () => clearTimeout(timer);
  }, [isDue, isFocused, navigation, delay]);
}

/**
 * Gives a function for navigation that follows a screen's work. It navigates at once, or when the
 * screen is back on top, and never after the screen has been removed.
 */
export function useOnceOnTop(): (act: () => void) => void {
  const [due, setDue] = useState<{ act: () => void }>();
  useWhenOnTop(due !== undefined, () => {
    setDue(undefined);
    due?.act();
  });
  return useCallback((act) => setDue({ act }), []);
}
