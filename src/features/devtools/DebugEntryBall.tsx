import { lazy, Suspense } from 'react';

import { useDebugEnabled } from '@/services/http/EnvProvider';
import { ErrorBoundary } from '@/shell/analytics/ErrorBoundary';

// Loaded lazily, so that it doesn't slow down the start for normal users.
const DebugEntryBallInner = lazy(async () => ({
  default: (await import('./DebugEntryBallInner')).DebugEntryBallInner,
}));

/** Floating button that opens the developer tools. Rendered only while they are unlocked. */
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
