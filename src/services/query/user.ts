import { useQuery } from '@tanstack/react-query';

import { getUserExtraData } from '@/services/api/user';

import { cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';

/** How much the reader subscribes to, created, saved and read. */
export function useUserExtraData(enabled = true) {
  return useQuery({
    queryKey: queryKeys.user.extra(),
    queryFn: getUserExtraData,
    enabled,
    ...cacheStrategies.userExtra,
  });
}
