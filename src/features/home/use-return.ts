import { useIsFocused, useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { AppState } from 'react-native';

/** After so long what the reader left behind is old, in milliseconds. */
const LONG_ABSENCE = 1_800_000;

interface ReturnEvents {
  /** The reader has come from another tab, and not merely from a screen above this one. */
  onOtherTab: () => void;
  /** The page has not been on show, with the app in front, for a long time. */
  onLongAbsence: () => void;
}

/** Tells how the reader comes back to the calling tab. */
export function useReturn(events: ReturnEvents): void {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  /** Since when the page has not been on show; nothing while it is. */
  const leftAt = useRef<number>(undefined);
  const cameFromTab = useRef(false);

  const leave = useEffectEvent(() => {
    leftAt.current ??= Date.now();
  });
  const comeBack = useEffectEvent(() => {
    if (!isFocused || leftAt.current === undefined) return;
    const absence = Date.now() - leftAt.current;
    const isFromTab = cameFromTab.current;
    leftAt.current = undefined;
    cameFromTab.current = false;
    if (absence >= LONG_ABSENCE) events.onLongAbsence();
    else if (isFromTab) events.onOtherTab();
  });

  useEffect(() => {
    if (!isFocused) return;
    comeBack();
    return () => {
      leave();
      const { index, routes } = navigation.getState() ?? {};
      if (index !== undefined && routes?.[index]?.name !== 'index') cameFromTab.current = true;
    };
  }, [isFocused, navigation]);

  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') comeBack();
      else leave();
    });
    return () => subscription.remove();
  }, []);
}
