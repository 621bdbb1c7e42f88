import { useEffect, useState } from 'react';

/** Returns false for the first `delay` milliseconds of loading, then true until loading ends. */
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
