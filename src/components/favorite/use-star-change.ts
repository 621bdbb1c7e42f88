import { create } from 'zustand';

import type { TagId } from '@/services/api/types/collections';
import type { EntryType } from '@/services/api/types/enums';
import { AccountLeftError } from '@/services/http/errors';
import { useAddTags, useFavoriteMark, useToggleFavorite } from '@/services/query/favorites';

import { StarChanges } from './star-changes';

interface StarredEntry {
  entryId: string;
  entryType: EntryType;
  channelId?: string;
}

/** By entry, those that wait for an answer: one line for all screens on which it has a star. */
const underWay = new Map<string, StarChanges>();
const useWishes = create<Record<string, boolean | undefined>>(() => ({}));

function lineOf(entryId: string): StarChanges {
  const star = underWay.get(entryId) ?? new StarChanges();
  underWay.set(entryId, star);
  return star;
}

function endIfAnswered(entryId: string, star: StarChanges): void {
  if (star.waiting > 0) return;
  underWay.delete(entryId);
  useWishes.setState({ [entryId]: undefined });
}

/** What an entry's star is to be, on every screen, until the server has answered. */
export const useStarWish = (entryId: string) => useWishes((wishes) => wishes[entryId]);

/**
 * Saves an entry or removes it. All its stars show that at once, and what the server has if it
 * refuses; the returned call tells which it is in the end, and what went wrong.
 */
export function useStarChange() {
  const { mutateAsync: toggle } = useToggleFavorite();
  const mark = useFavoriteMark();

  return async (
    entry: StarredEntry,
    isFavorited: boolean,
  ): Promise<{ isFavorited: boolean; error?: unknown }> => {
    const { entryId } = entry;
    const star = lineOf(entryId);
    const answer = star.change(isFavorited, () => toggle({ ...entry, isFavorited: !isFavorited }));
    useWishes.setState({ [entryId]: isFavorited });
    mark(entryId, isFavorited);
    let failure: { error?: unknown } = {};
    try {
      await answer;
    } catch (error) {
      failure = { error };
    }
    endIfAnswered(entryId, star);
    // Lists that were asked for meanwhile may not know of it. Those of the next reader needn't.
    if (!(failure.error instanceof AccountLeftError)) mark(entryId, star.isFavorited);
    return { isFavorited: star.isFavorited, ...failure };
  };
}

/** Gives an entry tags, which saves it too: after the changes of its star that still wait. */
export function useTagging() {
  const { mutateAsync: addTags } = useAddTags();
  const mark = useFavoriteMark();

  return async (entry: StarredEntry, tagIds: TagId[]): Promise<void> => {
    const { entryId } = entry;
    const star = lineOf(entryId);
    await star
      .save(() => addTags({ ...entry, tagIds }))
      .finally(() => endIfAnswered(entryId, star));
    mark(entryId, star.isFavorited);
  };
}
