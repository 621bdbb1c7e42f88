import { useEffect, useState } from 'react';

/** What a screen shows comes first, with its pictures, in milliseconds. */
const SETTLING = 1000;

/** Turns true, for good, when a screen has had time for all that it shows: now it may load ahead. */
export function useSpareTime(hasLoaded = true): boolean {
  const [isSpare, setSpare] = useState(false);
  useEffect(() => {
    if (!hasLoaded) return;
    const timer = setTimeout(() => setSpare(true), SETTLING);
    return () => clearTimeout(timer);
  }, [hasLoaded]);
  return isSpare;
}
