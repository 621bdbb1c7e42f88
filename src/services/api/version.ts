/*
 * Asks the server for the latest app version for the system given in `os_type`.
 */
import { publicClient } from '@/services/http/clients';

import type { AppVersionResponse, AppVersionRequest } from './types/version';

export function getLatestAppVersion(request: AppVersionRequest) {
  return publicClient.post<AppVersionResponse>('/api/tidewick/v1/app_version/latest', request);
}
