import { useEffect, useEffectEvent, useRef } from 'react';

/** The refresh starts after the scroll to the top, which takes about this long, in milliseconds. */
const SCROLL_TO_TOP_MS = 300;

/** Scrolls to the top and refreshes when the user presses the button of the current tab again. */
export function useTabPressRefresh(
  { isActive, refreshTrigger }: { isActive: boolean; refreshTrigger: number },
  goToTop: () => void,
  refresh: () => unknown,
): void {
  const handleTrigger = useEffectEvent(() => {
    if (!isActive) return;
    goToTop();
    return setTimeout(refresh, SCROLL_TO_TOP_MS);
  });
  const handledTrigger = useRef(refreshTrigger);
  useEffect(() => {
    if (handledTrigger.current === refreshTrigger) return;
    handledTrigger.current = refreshTrigger;
    const timer = handleTrigger();
    return () => clearTimeout(timer);
  }, [refreshTrigger]);
}
