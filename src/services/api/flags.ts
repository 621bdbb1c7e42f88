import { publicClient } from '@/services/http/clients';

import type { FeatureFlagsResponse } from './types/flags';

export function getFeatureFlags() {
  return publicClient.get<FeatureFlagsResponse>('/api/tidewick/v1/feature_flags');
}
