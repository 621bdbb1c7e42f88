import { useEffect, useEffectEvent, useRef, useState } from 'react';

/** So long the reader can look at another channel and find their place again, in milliseconds. */
const GLANCE = 3000;

interface Visited {
  /** Names the channel and the filter. */
  feed: string;
  isActive: boolean;
  /** Whether the list has opened where the reader was, in another style. */
  isGoingOn: () => boolean;
  beginAgain: () => unknown;
}

/**
 * Has a feed begin again each time the reader comes to it. Its list goes back to the top while it is
 * out of sight, so that nothing jumps: it is drawn anew whenever the number given changes.
 */
export function useVisits({ feed, isActive, isGoingOn, beginAgain }: Visited): number {
  const [count, setCount] = useState(0);
  /** The feed in which the reader still has a place. */
  const current = useRef<string>(undefined);
  const come = useEffectEvent(() => {
    if (!isGoingOn()) void beginAgain();
  });

  useEffect(() => {
    if (isActive) {
      if (current.current !== feed) come();
      current.current = feed;
      return;
    }
    if (!current.current) return;
    const timer = setTimeout(() => {
      current.current = undefined;
      setCount((before) => before + 1);
    }, GLANCE);
    return () => clearTimeout(timer);
  }, [feed, isActive]);

  return count;
}
