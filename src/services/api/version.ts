import { publicClient } from '@/services/http/clients';

import type { AppVersionAnswer, AppVersionRequest } from './types/version';

export function getLatestAppVersion(request: AppVersionRequest) {
  return publicClient.post<AppVersionAnswer>('/api/tidewick/v1/app_version/latest', request);
}
