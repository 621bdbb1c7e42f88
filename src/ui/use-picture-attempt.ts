import { onlineManager } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

/** How often the network has returned so far. */
let returns = 0;
onlineManager.subscribe((isOnline) => {
  if (isOnline) returns += 1;
});

const begin = (uri: string | null | undefined, number: number) => ({
  uri,
  /** A picture that is drawn again under another number is loaded again. */
  number,
  begunAt: returns,
  hasFailed: false,
});

/** A picture that didn't load is tried again when the network returns. */
export function usePictureAttempt(uri: string | null | undefined) {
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
      // A request may learn only afterwards that there was no network.
      if (current.begunAt !== returns) return begin(current.uri, current.number + 1);
      return { ...current, hasFailed: true };
    });
  return { number, hasFailed, fail };
}
