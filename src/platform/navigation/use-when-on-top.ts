import { useIsFocused, useNavigation } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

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
