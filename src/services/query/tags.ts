import { type QueryClient, useMutation, useQuery } from '@tanstack/react-query';

import {
  deleteCollectionTag,
  listCollectionTags,
  upsertCollectionTag,
} from '@/services/api/collections';
import type { CollectionItem, CollectionTag, TagId } from '@/services/api/types/collections';
import { useHasLogin } from '@/services/http/login-state';

import { mapField, mapPages, patchCached, refresh, refreshOnSuccess } from './cache-patches';
import { cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';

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
    onSuccess: refreshOnSuccess(queryKeys.tags.all),
  });
}

export function useUpdateTag() {
  return useMutation({
    mutationFn: ({ id, name }: { id: TagId; name: string }) =>
      upsertCollectionTag({ id: String(id), name }),
    onSuccess: refreshOnSuccess(queryKeys.tags.all, queryKeys.favorites.lists()),
  });
}

/** Mutation that deletes tags. It rejects if one of them can't be deleted; the others still are. */
export function useDeleteTag() {
  return useMutation({
    mutationFn: async (ids: TagId[], { client }) => {
      const remove = async (id: TagId) => {
        await deleteCollectionTag({ id: String(id) });
        removeTagFromCache(client, String(id));
      };
      await Promise.all(ids.map(remove));
    },
    onSettled: (_result, _error, _ids, _onMutateResult, { client }) =>
      refresh(client, queryKeys.tags.all, queryKeys.favorites.lists()),
  });
}

/** After the server has deleted a tag, removes it from the cached tags and favourites. */
function removeTagFromCache(client: QueryClient, deletedId: string): void {
  patchCached<CollectionTag[]>(client, queryKeys.tags.list(), (tags) =>
    tags.filter(({ id }) => String(id) !== deletedId),
  );
  patchCached(
    client,
    queryKeys.favorites.lists(),
    mapPages<{ items: CollectionItem[] }>((page) =>
      mapField(page, 'items', (item) =>
        item.tags?.some(({ tag_id }) => String(tag_id) === deletedId)
          ? { ...item, tags: item.tags.filter(({ tag_id }) => String(tag_id) !== deletedId) }
          : item,
      ),
    ),
  );
}
