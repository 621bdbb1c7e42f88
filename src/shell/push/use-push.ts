import { createContext, use } from 'react';

import type { createPushService } from './push-service';

export type PushContextValue = ReturnType<typeof createPushService>['operations'];

export const PushContext = createContext<PushContextValue | null>(null);

export function usePush(): PushContextValue {
  const push = use(PushContext);
  if (!push) throw new Error('usePush must be used within a PushProvider');
  return push;
}
