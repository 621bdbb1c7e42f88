import { type ReactNode, startTransition, useEffect, useState } from 'react';

interface AfterwardsProps {
  /** Not to be waited for after all: its data is there already, or the reader asks for it. */
  atOnce?: boolean;
  /** Keeps its place. */
  fallback?: ReactNode;
  children: ReactNode | (() => ReactNode);
}

/**
 * What a screen can stand without for a moment: it is drawn once the rest is on the screen, in
 * pieces that leave the reader's touches room.
 */
export function Afterwards({ atOnce = false, fallback = null, children }: AfterwardsProps) {
  const [isTurn, setTurn] = useState(atOnce);
  useEffect(() => {
    const frame = requestAnimationFrame(() => startTransition(() => setTurn(true)));
    return () => cancelAnimationFrame(frame);
  }, []);
  if (!isTurn && !atOnce) return fallback;
  return typeof children === 'function' ? children() : children;
}
