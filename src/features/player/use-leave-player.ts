import { type Href, useRouter } from 'expo-router';
import { useRef } from 'react';

/**
 * Returns two functions that close the player's screen. `leaveTo` then opens another one. Playback
 * continues.
 */
export function useLeavePlayer() {
  const router = useRouter();
  const isLeaving = useRef(false);

  /** Does nothing and returns false on a second call, which could also close the screen below. */
  const leave = () => {
    if (isLeaving.current) return false;
    isLeaving.current = true;
    // A link may have opened the player without a screen below it.
    if (router.canGoBack()) router.back();
    else router.replace('/');
    return true;
  };

  return {
    leave: () => void leave(),
    leaveTo: (href: Href) => {
      if (leave()) router.push(href);
    },
  };
}
