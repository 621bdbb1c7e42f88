import { onlineManager } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

/** How many times the device has come back online. */
let reconnectCount = 0;
onlineManager.subscribe((isOnline) => {
  if (isOnline) reconnectCount += 1;
});

const startAttempt = (uri: string | null | undefined, attemptNumber: number) => ({
  uri,
  /** Used as the image's `key`: a new number remounts the image, which loads it again. */
  attemptNumber,
  reconnectCountAtStart: reconnectCount,
  hasFailed: false,
});

/** Retries a failed image when the device comes back online. */
export function useImageRetry(uri: string | null | undefined) {
  const [attempt, setAttempt] = useState(() => startAttempt(uri, 0));
  if (attempt.uri !== uri) setAttempt(startAttempt(uri, attempt.attemptNumber));
  const { attemptNumber, hasFailed } = attempt;

  useEffect(() => {
    if (!hasFailed) return;
    return onlineManager.subscribe((isOnline) => {
      if (isOnline) setAttempt((failed) => startAttempt(failed.uri, failed.attemptNumber + 1));
    });
  }, [hasFailed]);

  const handleError = () =>
    setAttempt((current) => {
      if (current.hasFailed) return current;
      // The network was lost and came back during the request, so retry immediately.
      if (current.reconnectCountAtStart !== reconnectCount)
        return startAttempt(current.uri, current.attemptNumber + 1);
      return { ...current, hasFailed: true };
    });
  return { attemptNumber, hasFailed, handleError };
}
