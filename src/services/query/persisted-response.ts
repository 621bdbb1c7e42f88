import type { QueryClient, QueryKey } from '@tanstack/react-query';

import { asJson, storedValue } from '@/platform/storage/stored-value';

/** Stored as JSON: other field names would lose the data of earlier versions of the app. */
interface StoredResponse<Data> {
  answer: Data;
  /** Unix time in milliseconds. */
  keptAt: number;
}

/**
 * Creates a store for the latest response of a query of the home tab. At the next start, the app
 * shows the stored response until the server responds.
 */
export function persistedResponse<Data>(storageKey: string) {
  const stored = storedValue(
    storageKey,
    asJson((value) => value as StoredResponse<Data>),
    null,
  );
  return {
    save: (response: Data) => stored.set({ answer: response, keptAt: Date.now() }),
    async restore(
      client: QueryClient,
      queryKey: QueryKey,
      toData: (response: Data, isOfToday: boolean) => unknown,
    ): Promise<void> {
      const { answer, keptAt } = (await stored.get()) ?? {};
      // Earlier versions of the app stored no date.
      if (!answer || !keptAt || client.getQueryData(queryKey) !== undefined) return;
      const isOfToday = new Date(keptAt).toDateString() === new Date().toDateString();
      // `updatedAt: 0` marks the data as stale, so it is refetched when a component first uses it.
      client.setQueryData(queryKey, toData(answer, isOfToday), { updatedAt: 0 });
    },
    /** Call this at logout: the next user must not see the data. */
    remove: stored.remove,
  };
}
