import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';

import { whileFocused } from '@/platform/navigation/while-focused';

/** Calls `onReturn` when the user comes from another tab, but not from a screen above this one. */
export function useReturnFromTab(onReturn: () => void): void {
  const navigation = useNavigation();
  const cameFromTab = useRef(false);

  const handleFocus = useEffectEvent(() => {
    if (cameFromTab.current) onReturn();
    cameFromTab.current = false;
  });

  useEffect(
    () =>
      whileFocused(navigation, () => {
        handleFocus();
        return () => {
          const { index, routes } = navigation.getState() ?? {};
          cameFromTab.current = index !== undefined && routes?.[index]?.name !== 'index';
        };
      }),
    [navigation],
  );
}
