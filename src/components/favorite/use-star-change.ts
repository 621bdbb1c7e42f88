import { create } from 'zustand';

import type { TagId } from '@/services/api/types/collections';
import type { EntryType } from '@/services/api/types/enums';
import { AccountChangedError } from '@/services/http/errors';
import { useAddTags, useUpdateCachedFavorite, useToggleFavorite } from '@/services/query/favorites';

import { StarChanges } from './star-changes';

interface StarredEntry {
  entryId: string;
  entryType: EntryType;
  channelId?: string;
}

/** Entries with pending requests. All screens share one request queue per entry. */
const pendingChanges = new Map<string, StarChanges>();
const useOptimisticFavorites = create<Record<string, boolean | undefined>>(() => ({}));

function getPendingChanges(entryId: string): StarChanges {
  const star = pendingChanges.get(entryId) ?? new StarChanges();
  pendingChanges.set(entryId, star);
  return star;
}

function removeIfSettled(entryId: string, star: StarChanges): void {
  if (star.waiting > 0) return;
  pendingChanges.delete(entryId);
  useOptimisticFavorites.setState({ [entryId]: undefined });
}

/** An entry's optimistic state on all screens. Undefined if no request is pending. */
export const useOptimisticFavorite = (entryId: string) =>
  useOptimisticFavorites((states) => states[entryId]);

/**
 * Returns a function that adds an entry to the favourites or removes it. All stars of the entry
 * change optimistically, and are rolled back on failure. The function resolves with the final
 * state, and with the error if there was one.
 */
export function useStarChange() {
  const { mutateAsync: toggle } = useToggleFavorite();
  const updateCached = useUpdateCachedFavorite();

  return async (
    entry: StarredEntry,
    isFavorited: boolean,
  ): Promise<{ isFavorited: boolean; error?: unknown }> => {
    const { entryId } = entry;
    const star = getPendingChanges(entryId);
    // `toggle` expects the state before the change.
    const saving = star.change(isFavorited, () => toggle({ ...entry, isFavorited: !isFavorited }));
    useOptimisticFavorites.setState({ [entryId]: isFavorited });
    updateCached(entryId, isFavorited);
    const error: unknown = await saving.catch((reason: unknown) => reason);
    removeIfSettled(entryId, star);
    // Lists fetched during the request may lack the change. After a logout, the cache belongs to
    // the next user, so don't change it.
    if (!(error instanceof AccountChangedError)) updateCached(entryId, star.isFavorited);
    return { isFavorited: star.isFavorited, error };
  };
}

/**
 * Returns a function that adds tags to an entry, which also makes the entry a favourite. It waits
 * for pending changes of the entry's star.
 */
export function useTagging() {
  const { mutateAsync: addTags } = useAddTags();
  const updateCached = useUpdateCachedFavorite();

  return async (entry: StarredEntry, tagIds: TagId[]): Promise<void> => {
    const { entryId } = entry;
    const star = getPendingChanges(entryId);
    await star
      .save(() => addTags({ ...entry, tagIds }))
      .finally(() => removeIfSettled(entryId, star));
    updateCached(entryId, star.isFavorited);
  };
}
