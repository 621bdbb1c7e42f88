import { type ReactNode, startTransition, useEffect, useState } from 'react';

interface DeferredProps {
  /** Renders the children immediately, because their data is loaded or the user asks for them. */
  atOnce?: boolean;
  /** Rendered until the children are. */
  fallback?: ReactNode;
  children: ReactNode | (() => ReactNode);
}

/**
 * Renders its children after the first paint, as a transition, so that they delay neither the
 * screen nor the user's touches.
 */
export function Deferred({ atOnce = false, fallback = null, children }: DeferredProps) {
  const [isReady, setReady] = useState(atOnce);
  useEffect(() => {
    const frame = requestAnimationFrame(() => startTransition(() => setReady(true)));
    return () => cancelAnimationFrame(frame);
  }, []);
  if (!isReady && !atOnce) return fallback;
  return typeof children === 'function' ? children() : children;
}
