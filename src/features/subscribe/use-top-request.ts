import { useEffect, useEffectEvent, useRef } from 'react';

/** The refresh waits for the way to the top, in milliseconds. */
const WAY_TO_TOP = 300;

/** Goes to the top of the feed and refreshes it when the reader asks for that with the tab's button. */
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
