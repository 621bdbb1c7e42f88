import { useEffect, useState } from 'react';

import { onAccountLeft } from './last-account';

/** Incremented whenever an account leaves the device. As a `key` it resets everything below it. */
export function useAccountKey(): number {
  const [count, setCount] = useState(0);
  useEffect(() => onAccountLeft(() => setCount((before) => before + 1)), []);
  return count;
}
