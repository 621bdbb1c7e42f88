import { useEffect, useState } from 'react';

/** Time for loading the visible content before anything is preloaded, in milliseconds. */
const PRELOAD_DELAY = 1000;

/** Returns true once the screen has had time to load its visible content, and may preload more. */
export function useCanPreload(hasLoaded = true): boolean {
  const [canPreload, setCanPreload] = useState(false);
  useEffect(() => {
    if (!hasLoaded) return;
    const timer = setTimeout(() => setCanPreload(true), PRELOAD_DELAY);
    return () => clearTimeout(timer);
  }, [hasLoaded]);
  return canPreload;
}
