import { useEffect, useEffectEvent, useRef, useState } from 'react';

/**
 * If the user returns to the feed within this time, its scroll position is kept; in milliseconds.
 */
const KEEP_POSITION_MS = 3000;

interface Visited {
  /** Identifies the channel and the filter. */
  feed: string;
  isActive: boolean;
  /**
   * Whether the list opened at the user's current article, for another view style. Then it isn't
   * reloaded.
   */
  keepsPosition: () => boolean;
  beginAgain: () => unknown;
}

/**
 * Reloads a feed from its first page whenever the user returns to it. Use the returned number as
 * part of the list's `key`: it changes while the feed is hidden, so that the list jumps to the top
 * unseen.
 */
export function useFeedRestart({ feed, isActive, keepsPosition, beginAgain }: Visited): number {
  const [count, setCount] = useState(0);
  /** The feed whose scroll position is still kept. */
  const current = useRef<string>(undefined);
  const restart = useEffectEvent(() => {
    if (!keepsPosition()) void beginAgain();
  });

  useEffect(() => {
    if (isActive) {
      if (current.current !== feed) restart();
      current.current = feed;
      return;
    }
    if (!current.current) return;
    const timer = setTimeout(() => {
      current.current = undefined;
      setCount((before) => before + 1);
    }, KEEP_POSITION_MS);
    return () => clearTimeout(timer);
  }, [feed, isActive]);

  return count;
}
