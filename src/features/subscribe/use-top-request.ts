import { useEffect, useEffectEvent, useRef } from 'react';

/** The refresh starts after the scroll to the top, which takes about this long, in milliseconds. */
const WAY_TO_TOP = 300;

/** Scrolls to the top and refreshes when the user presses the button of the current tab again. */
export function useTopRequest(
  { isActive, refreshTrigger }: { isActive: boolean; refreshTrigger: number },
  goToTop: () => void,
  refresh: () => unknown,
): void {
  const answer = useEffectEvent(() => {
    if (!isActive) return;
    goToTop();
    return setTimeout(refresh, WAY_TO_TOP);
  });
  const answered = useRef(refreshTrigger);
  useEffect(() => {
    if (answered.current === refreshTrigger) return;
    answered.current = refreshTrigger;
    const timer = answer();
    return () => clearTimeout(timer);
  }, [refreshTrigger]);
}
