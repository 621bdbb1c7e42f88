import { publicClient } from '@/services/http/clients';

import type { FeatureFlagsAnswer } from './types/flags';

export function getFeatureFlags() {
  return publicClient.get<FeatureFlagsAnswer>('/api/tidewick/v1/feature_flags');
}
