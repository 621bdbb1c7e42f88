import { useQuery } from '@tanstack/react-query';

import { getLatestAppVersion } from '@/services/api/version';

import { cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';

const ANDROID = 2;

/** The latest published version. It is requested only when `refetch` is called. */
export function useLatestAppVersion() {
  return useQuery({
    queryKey: queryKeys.appUpdate.latest(),
    queryFn: () => getLatestAppVersion({ os_type: ANDROID }),
    enabled: false,
    ...cacheStrategies.appUpdate,
  });
}
