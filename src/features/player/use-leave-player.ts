import { type Href, useRouter } from 'expo-router';
import { useRef } from 'react';

/** Closes the player, which plays on, and opens what it leads to. */
export function useLeavePlayer() {
  const router = useRouter();
  const isLeaving = useRef(false);

  /** False once it has been closed. */
  const leave = () => {
    if (isLeaving.current) return false;
    isLeaving.current = true;
    // A link may have opened it with nothing beneath.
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
