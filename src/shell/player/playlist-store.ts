import { create } from 'zustand';
import { persist } from 'zustand/middleware';

import { storedState } from '@/platform/storage/stored-value';
import type { PlaylistArticle } from '@/services/api/types/voice';

import { insertAt } from './tracks';

export const PLAYLIST_LIMIT = 50;

interface VoicePlaylistState {
  /** At most `PLAYLIST_LIMIT`. */
  articles: PlaylistArticle[];
  /** Whether the list is complete. If not, the server's saved list still has to be appended. */
  isKnown: boolean;
  /** Incremented on every change. A list that was fetched before the change is outdated. */
  revision: number;
  /** Replaces the whole list and marks it as complete. */
  setArticles(articles: PlaylistArticle[]): void;
  /** Restores the list after a failed change. */
  restore(before: PersistedPlaylist): void;
  /**
   * Inserts the article directly before the one with the id `anchorId`, or at the top if that isn't
   * listed. An article that is already listed is moved.
   */
  insertAbove(anchorId: string | null, article: PlaylistArticle): void;
  /**
   * Inserts the article directly after the one with the id `anchorId`, or at the end if that isn't
   * listed. An article that is already listed is moved.
   */
  insertBelow(anchorId: string | null, article: PlaylistArticle): void;
  removeIfPresent(entryId: string): void;
  /** Adds the articles that aren't listed yet. */
  appendArticles(articles: PlaylistArticle[]): void;
  /**
   * Forgets the list, so that it is loaded from the server again. For a list that the user has
   * emptied, call `setArticles([])`.
   */
  clear(): void;
}

type PersistedPlaylist = Pick<VoicePlaylistState, 'articles' | 'isKnown'>;

const EMPTY_PLAYLIST: PersistedPlaylist = { articles: [], isKnown: false };

/**
 * The device's listening playlist. It is the source of truth; the server stores the last saved
 * copy.
 */
export const useVoicePlaylistStore = create<VoicePlaylistState>()(
  persist(
    (set, get) => {
      const change = (articles: PlaylistArticle[], isKnown = get().isKnown) =>
        set(({ revision }) => ({
          articles: articles.slice(0, PLAYLIST_LIMIT),
          isKnown,
          revision: revision + 1,
        }));
      const without = (entryId: string) =>
        get().articles.filter(({ entry_id }) => entry_id !== entryId);
      /** `getIndex` gets the list without the article, and returns the index to insert it at. */
      const insert = (
        article: PlaylistArticle,
        getIndex: (others: PlaylistArticle[]) => number,
      ) => {
        const others = without(article.entry_id);
        change(insertAt(others, getIndex(others), article));
      };
      const indexOf = (anchorId: string | null, list: PlaylistArticle[]) =>
        list.findIndex(({ entry_id }) => entry_id === anchorId);

      return {
        ...EMPTY_PLAYLIST,
        revision: 0,
        setArticles: (articles) => change(articles, true),
        restore: ({ articles, isKnown }) => change(articles, isKnown),
        insertAbove: (anchorId, article) =>
          insert(article, (others) => Math.max(0, indexOf(anchorId, others))),
        insertBelow: (anchorId, article) =>
          insert(article, (others) => indexOf(anchorId, others) + 1 || others.length),
        removeIfPresent: (entryId) => {
          const remaining = without(entryId);
          if (remaining.length < get().articles.length) change(remaining);
        },
        appendArticles: (articles) => {
          const byId = new Map(get().articles.map((article) => [article.entry_id, article]));
          const listed = byId.size;
          for (const article of articles) {
            if (!byId.has(article.entry_id)) byId.set(article.entry_id, article);
          }
          if (byId.size > listed) change([...byId.values()]);
        },
        clear: () => change([], false),
      };
    },
    {
      name: 'voice-playlist-storage',
      storage: storedState(EMPTY_PLAYLIST),
      partialize: ({ articles, isKnown }): PersistedPlaylist => ({ articles, isKnown }),
      // Keep a list that was changed before the stored one was read: it is newer.
      merge: (saved, current) => {
        if (current.revision > 0) return current;
        const persistedPlaylist = saved as Partial<PersistedPlaylist> | undefined;
        // Older versions of the app stored no `isKnown`. Their lists were complete, unless they
        // were empty.
        return {
          ...current,
          isKnown: Boolean(persistedPlaylist?.articles?.length),
          ...persistedPlaylist,
        };
      },
    },
  ),
);

/** Resolves once the stored playlist has been read. */
export function waitForStoredPlaylist(): Promise<void> {
  const { hasHydrated, onFinishHydration } = useVoicePlaylistStore.persist;
  if (hasHydrated()) return Promise.resolve();
  return new Promise((resolve) => {
    const stop = onFinishHydration(() => {
      stop();
      resolve();
    });
  });
}
