import { type ReactNode, useDeferredValue } from 'react';

interface AfterwardsProps {
  /** Drawn with everything else after all, as it is there already. */
  atOnce?: boolean;
  /** Keeps its place. */
  fallback?: ReactNode;
  children: ReactNode | (() => ReactNode);
}

/**
 * What a screen can stand without for a moment: it is drawn right after the rest, in pieces that
 * leave the reader's touches room.
 */
export function Afterwards({ atOnce = false, fallback = null, children }: AfterwardsProps) {
  const isTurn = useDeferredValue(true, atOnce);
  if (!isTurn) return fallback;
  return typeof children === 'function' ? children() : children;
}
