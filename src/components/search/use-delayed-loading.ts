import { useEffect, useState } from 'react';

/** Returns true once loading has taken longer than `delay` milliseconds. */
export function useDelayedLoading(isLoading: boolean, delay = 500): boolean {
  const [isLong, setLong] = useState(false);
  useEffect(() => {
    if (!isLoading) return;
    const timer = setTimeout(() => setLong(true), delay);
    return () => clearTimeout(timer);
  }, [isLoading, delay]);
  if (isLong && !isLoading) setLong(false);
  return isLong && isLoading;
}
