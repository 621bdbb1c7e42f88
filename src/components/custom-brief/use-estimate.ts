import { useEffect, useState } from 'react';

import type { CustomBriefConfig } from '@/services/api/types/custom-brief';
import { useEstimateCustomBrief } from '@/services/query/custom-brief';

import { useCustomBriefConfigStore } from './config-store';

const DEBOUNCE_MS = 500;

/** Number of articles that match the edited configuration. Requests are debounced. */
export function useEstimate(isShown: boolean) {
  const config = useCustomBriefConfigStore((state) => state.config);
  const [debounced, setDebounced] = useState<CustomBriefConfig>();
  useEffect(() => {
    if (!isShown) return;
    const timer = setTimeout(() => setDebounced(config), DEBOUNCE_MS);
    return () => clearTimeout(timer);
  }, [config, isShown]);
  return useEstimateCustomBrief(debounced, { enabled: isShown });
}
