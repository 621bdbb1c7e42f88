import { create } from 'zustand';
import { persist } from 'zustand/middleware';

import { storedState } from '@/platform/storage/stored-value';
import type { PlaylistArticle } from '@/services/api/types/voice';

import { insertAt } from './tracks';

export const PLAYLIST_LIMIT = 50;

interface VoicePlaylistState {
  /** At most `PLAYLIST_LIMIT`. */
  articles: PlaylistArticle[];
  /** The list is whole. Without it, what the server has saved still follows what was put in here. */
  isKnown: boolean;
  /** Grows with each change, so that a list fetched meanwhile is known to be old. */
  revision: number;
  /** Puts a whole list in place of the one before. */
  setArticles(articles: PlaylistArticle[]): void;
  /** Takes back what a failed change has made of the list. */
  restore(before: Kept): void;
  /** Puts the article right before the anchor, or first. It stands in the list only once. */
  insertAbove(anchorId: string | null, article: PlaylistArticle): void;
  /** Puts the article right after the anchor, or last. */
  insertBelow(anchorId: string | null, article: PlaylistArticle): void;
  removeIfPresent(entryId: string): void;
  /** Adds those that aren't listed yet. */
  appendArticles(articles: PlaylistArticle[]): void;
  /** Forgets the list. To empty it, set one without articles. */
  clear(): void;
}

type Kept = Pick<VoicePlaylistState, 'articles' | 'isKnown'>;

const START: Kept = { articles: [], isKnown: false };

/** The device's listening playlist. It is the master; the server keeps what was last saved. */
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
      /** The anchor's place among the others, -1 without one. */
      const insert = (article: PlaylistArticle, placeOf: (others: PlaylistArticle[]) => number) => {
        const others = without(article.entry_id);
        change(insertAt(others, placeOf(others), article));
      };
      const indexOf = (anchorId: string | null, list: PlaylistArticle[]) =>
        list.findIndex(({ entry_id }) => entry_id === anchorId);

      return {
        ...START,
        revision: 0,
        setArticles: (articles) => change(articles, true),
        restore: ({ articles, isKnown }) => change(articles, isKnown),
        insertAbove: (anchorId, article) =>
          insert(article, (others) => Math.max(0, indexOf(anchorId, others))),
        insertBelow: (anchorId, article) =>
          insert(article, (others) => indexOf(anchorId, others) + 1 || others.length),
        removeIfPresent: (entryId) => {
          const rest = without(entryId);
          if (rest.length < get().articles.length) change(rest);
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
      storage: storedState(START),
      partialize: ({ articles, isKnown }): Kept => ({ articles, isKnown }),
      // A list that was changed before the stored one was read is newer.
      merge: (saved, current) => {
        if (current.revision > 0) return current;
        const kept = saved as Partial<Kept> | undefined;
        // A list that was stored without the mark was whole.
        return { ...current, isKnown: Boolean(kept?.articles?.length), ...kept };
      },
    },
  ),
);

/** Resolves once the list of the last run is there. */
export function voicePlaylistRead(): Promise<void> {
  const { hasHydrated, onFinishHydration } = useVoicePlaylistStore.persist;
  if (hasHydrated()) return Promise.resolve();
  return new Promise((resolve) => {
    const stop = onFinishHydration(() => {
      stop();
      resolve();
    });
  });
}
