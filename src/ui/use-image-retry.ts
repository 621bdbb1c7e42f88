import { onlineManager } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

/** How many times the device has come back online. */
let reconnectCount = 0;
onlineManager.subscribe((isOnline) => {
  if (isOnline) reconnectCount += 1;
});

const begin = (uri: string | null | undefined, number: number) => ({
  uri,
  /** Used as the image's `key`: a new number remounts the image, which loads it again. */
  number,
  begunAt: reconnectCount,
  hasFailed: false,
});

/** Retries a failed image when the device comes back online. */
export function useImageRetry(uri: string | null | undefined) {
  const [attempt, setAttempt] = useState(() => begin(uri, 0));
  if (attempt.uri !== uri) setAttempt(begin(uri, attempt.number));
  const { number, hasFailed } = attempt;

  useEffect(() => {
    if (!hasFailed) return;
    return onlineManager.subscribe((isOnline) => {
      if (isOnline) setAttempt((failed) => begin(failed.uri, failed.number + 1));
    });
  }, [hasFailed]);

  const fail = () =>
    setAttempt((current) => {
      if (current.hasFailed) return current;
      // The network was lost and came back during the request, so retry immediately.
      if (current.begunAt !== reconnectCount) return begin(current.uri, current.number + 1);
      return { ...current, hasFailed: true };
    });
  return { number, hasFailed, fail };
}
