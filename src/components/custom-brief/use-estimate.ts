import { useEffect, useState } from 'react';

import type { CustomBriefConfig } from '@/services/api/types/custom-brief';
import { useEstimateCustomBrief } from '@/services/query/custom-brief';

import { useCustomBriefConfigStore } from './config-store';

const PAUSE = 500;

/** Number of articles that match the edited configuration. Requests are debounced. */
export function useEstimate(isShown: boolean) {
  const config = useCustomBriefConfigStore((state) => state.config);
  const [settled, setSettled] = useState<CustomBriefConfig>();
  useEffect(() => {
    if (!isShown) return;
    const timer = setTimeout(() => setSettled(config), PAUSE);
    return () => clearTimeout(timer);
  }, [config, isShown]);
  return useEstimateCustomBrief(settled, { enabled: isShown });
}
