import { useEffect, useState } from 'react';

import type { CustomBriefConfig } from '@/services/api/types/custom-brief';
import { useEstimateCustomBrief } from '@/services/query/custom-brief';

import { useCustomBriefConfigStore } from './config-store';

const PAUSE = 500;

/** How many articles the edited configuration matches, asked for at each pause in the changes. */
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
