import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';

import { whileFocused } from '@/platform/navigation/while-focused';

/** Tells when the reader comes to the calling tab from another, not merely from a screen above it. */
export function useReturnFromTab(onReturn: () => void): void {
  const navigation = useNavigation();
  const cameFromTab = useRef(false);

  const comeBack = useEffectEvent(() => {
    if (cameFromTab.current) onReturn();
    cameFromTab.current = false;
  });

  useEffect(
    () =>
      whileFocused(navigation, () => {
        comeBack();
        return () => {
          const { index, routes } = navigation.getState() ?? {};
          cameFromTab.current = index !== undefined && routes?.[index]?.name !== 'index';
        };
      }),
    [navigation],
  );
}
