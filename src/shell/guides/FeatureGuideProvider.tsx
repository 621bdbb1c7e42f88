import { createContext, type ReactNode, use, useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';

import { GuideTargets } from './guide-targets';

const FeatureGuideContext = createContext<GuideTargets | null>(null);

export function FeatureGuideProvider({ children }: { children: ReactNode }) {
  const [targets] = useState(() => new GuideTargets());
  return <FeatureGuideContext value={targets}>{children}</FeatureGuideContext>;
}

export function useFeatureGuideOptional(): GuideTargets | null {
  return use(FeatureGuideContext);
}

export function useFeatureGuide(): GuideTargets {
  const targets = useFeatureGuideOptional();
  if (!targets) throw new Error('useFeatureGuide must be used within a FeatureGuideProvider');
  return targets;
}

/** Registers a view as a guide target while it is mounted. Pass the returned ref to that view. */
export function useGuideTarget(id: string | undefined) {
  const view = useRef<View>(null);
  const targets = useFeatureGuideOptional();
  useEffect(() => {
    if (!targets || !id) return;
    targets.registerTarget(id, view);
    return () => targets.unregisterTarget(id);
  }, [targets, id]);
  return view;
}
