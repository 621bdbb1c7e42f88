import { useIsFocused, useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';

/** Tells when the reader comes to the calling tab from another, not merely from a screen above it. */
export function useReturnFromTab(onReturn: () => void): void {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const cameFromTab = useRef(false);

  const comeBack = useEffectEvent(() => {
    if (cameFromTab.current) onReturn();
    cameFromTab.current = false;
  });

  useEffect(() => {
    if (!isFocused) return;
    comeBack();
    return () => {
      const { index, routes } = navigation.getState() ?? {};
      cameFromTab.current = index !== undefined && routes?.[index]?.name !== 'index';
    };
  }, [isFocused, navigation]);
}
