import { useEffect, useState } from 'react';

import { onAccountLeft } from './last-account';

/** Changes whenever an account leaves the device: as a `key`, it ends all that was begun for it. */
export function useAccountCount(): number {
  const [count, setCount] = useState(0);
  useEffect(() => onAccountLeft(() => setCount((before) => before + 1)), []);
  return count;
}
