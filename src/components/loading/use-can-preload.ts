import { useEffect, useState } from 'react';

/** Time for loading the visible content before anything is preloaded, in milliseconds. */
const SETTLING = 1000;

/** Returns true once the screen has had time to load its visible content, and may preload more. */
export function useCanPreload(hasLoaded = true): boolean {
  const [isSpare, setSpare] = useState(false);
  useEffect(() => {
    if (!hasLoaded) return;
    const timer = setTimeout(() => setSpare(true), SETTLING);
    return () => clearTimeout(timer);
  }, [hasLoaded]);
  return isSpare;
}
