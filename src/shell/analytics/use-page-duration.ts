import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

import { whileFocused } from '@/platform/navigation/while-focused';

import { useAnalytics } from './analytics';

/** Reports how long the calling screen, or one page of it, was visible. */
export function usePageDuration(pageName: string, isShown = true): void {
  const { capture } = useAnalytics();
  const navigation = useNavigation();
  const report = useEffectEvent((duration: number) =>
    capture('page_duration', { page_name: pageName, duration }),
  );

  useEffect(() => {
    if (!isShown) return;
    return whileFocused(navigation, () => {
      let since = Date.now();
      const stop = () => {
        if (since > 0) report(Date.now() - since);
        since = 0;
      };
      const subscription = AppState.addEventListener('change', (state) => {
        if (state === 'active') since = Date.now();
        else stop();
      });
      return () => {
        subscription.remove();
        stop();
      };
    });
  }, [isShown, navigation]);
}
