import { useMutation, useQuery } from '@tanstack/react-query';

import {
  deleteCollectionTag,
  listCollectionTags,
  upsertCollectionTag,
} from '@/services/api/collections';
import type { TagId } from '@/services/api/types/collections';
import { useHasLogin } from '@/services/http/login-state';

import { refreshOnSuccess } from './cache-patches';
import { cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';

const refreshTags = refreshOnSuccess(queryKeys.tags.all);

export function useTagList() {
  const isLoggedIn = useHasLogin();
  return useQuery({
    queryKey: queryKeys.tags.list(),
    queryFn: async () => (await listCollectionTags())?.tags ?? [],
    enabled: isLoggedIn,
    ...cacheStrategies.tags,
  });
}

export function useCreateTag() {
  return useMutation({
    mutationFn: (name: string) => upsertCollectionTag({ name }),
    onSuccess: refreshTags,
  });
}

export function useUpdateTag() {
  return useMutation({
    mutationFn: ({ id, name }: { id: TagId; name: string }) =>
      upsertCollectionTag({ id: String(id), name }),
    onSuccess: refreshTags,
  });
}

/** Fails when one tag stays; the others are deleted all the same. */
export function useDeleteTag() {
  return useMutation({
    mutationFn: async (ids: TagId[]) => {
      await Promise.all(ids.map((id) => deleteCollectionTag({ id: String(id) })));
    },
    onSuccess: refreshTags,
  });
}
