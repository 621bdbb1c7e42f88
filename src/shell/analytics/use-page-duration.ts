import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

import { useAnalytics } from './analytics';

/** Reports for how long the calling screen, or a page of it, was on show. */
export function usePageDuration(pageName: string, isShown = true): void {
  const { capture } = useAnalytics();
  const isOnShow = useIsFocused() && isShown;
  const report = useEffectEvent((duration: number) =>
    capture('page_duration', { page_name: pageName, duration }),
  );

  useEffect(() => {
    if (!isOnShow) return;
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
  }, [isOnShow]);
}
