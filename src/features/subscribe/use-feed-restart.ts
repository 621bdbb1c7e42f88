import { useEffect, useEffectEvent, useRef, useState } from 'react';

/**
 * If the user returns to the feed within this time, its scroll position is kept; in milliseconds.
 */
const KEEP_POSITION_MS = 3000;

interface FeedRestartOptions {
  /** Identifies the channel and the filter. */
  feedName: string;
  isActive: boolean;
  /**
   * Whether the list has opened at the article that the user was reading, as it does after a change
   * of the view style. Then it isn't reloaded.
   */
  keepsPosition: () => boolean;
  reload: () => unknown;
}

/**
 * Reloads a feed from its first page when the user opens it, unless they return to it within
 * `KEEP_POSITION_MS`. Use the returned number as part of the list's `key`: it changes while the
 * feed is hidden, so that the list jumps to the top unseen.
 */
export function useFeedRestart({
  feedName,
  isActive,
  keepsPosition,
  reload,
}: FeedRestartOptions): number {
  const [count, setCount] = useState(0);
  /** The feed whose scroll position is still kept. */
  const lastFeed = useRef<string>(undefined);
  const restart = useEffectEvent(() => {
    if (!keepsPosition()) void reload();
  });

  useEffect(() => {
    if (isActive) {
      if (lastFeed.current !== feedName) restart();
      lastFeed.current = feedName;
      return;
    }
    if (!lastFeed.current) return;
    const timer = setTimeout(() => {
      lastFeed.current = undefined;
      setCount((before) => before + 1);
    }, KEEP_POSITION_MS);
    return () => clearTimeout(timer);
  }, [feedName, isActive]);

  return count;
}
