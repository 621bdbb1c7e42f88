import { create } from 'zustand';

import type { EntryType } from '@/services/api/types/enums';
import { useFavoriteMark, useToggleFavorite } from '@/services/query/favorites';

import { StarChanges } from './star-changes';

interface StarredEntry {
  entryId: string;
  entryType: EntryType;
  channelId?: string;
}

/** By entry, those that wait for an answer: one line for all screens on which it has a star. */
const underWay = new Map<string, StarChanges>();
const useWishes = create<Record<string, boolean | undefined>>(() => ({}));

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
    const star = underWay.get(entryId) ?? new StarChanges(!isFavorited);
    underWay.set(entryId, star);
    const answer = star.change(isFavorited, () => toggle({ ...entry, isFavorited: !isFavorited }));
    useWishes.setState({ [entryId]: isFavorited });
    mark(entryId, isFavorited);
    let failure: { error?: unknown } = {};
    try {
      await answer;
    } catch (error) {
      failure = { error };
    }
    if (star.waiting === 0) {
      underWay.delete(entryId);
      useWishes.setState({ [entryId]: undefined });
    }
    // Lists that were asked for meanwhile may not know of it.
    mark(entryId, star.isFavorited);
    return { isFavorited: star.isFavorited, ...failure };
  };
}
