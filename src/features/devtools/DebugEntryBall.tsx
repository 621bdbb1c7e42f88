import { lazy, Suspense } from 'react';

import { useDebugEnabled } from '@/services/http/EnvProvider';
import { ErrorBoundary } from '@/shell/analytics/ErrorBoundary';

// Readers' starts carry none of it.
const DebugEntryBallInner = lazy(async () => ({
  default: (await import('./DebugEntryBallInner')).DebugEntryBallInner,
}));

/** The way to the developers' tools, while they are unlocked. */
export function DebugEntryBall() {
  if (!useDebugEnabled()) return null;
  return (
    <ErrorBoundary fallback={<></>}>
      <Suspense fallback={null}>
        <DebugEntryBallInner />
      </Suspense>
    </ErrorBoundary>
  );
}
