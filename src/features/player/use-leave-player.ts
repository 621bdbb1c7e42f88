import { type Href, useRouter } from 'expo-router';
import { useRef } from 'react';

import { goneBack } from '@/platform/navigation/going-back';

/** Closes the player, which plays on, and opens what it leads to. */
export function useLeavePlayer() {
  const router = useRouter();
  const isLeaving = useRef(false);

  const leave = (): Promise<void> | void => {
    if (isLeaving.current) return;
    isLeaving.current = true;
    // A link may have opened it with nothing beneath.
    if (!router.canGoBack()) return router.replace('/');
    const gone = goneBack();
    router.back();
    return gone;
  };

  return {
    leave: () => void leave(),
    leaveTo: async (href: Href) => {
      if (isLeaving.current) return;
      await leave();
      router.push(href);
    },
  };
}
