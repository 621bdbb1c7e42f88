import type { QueryClient, QueryKey } from '@tanstack/react-query';

import { asJson, storedValue } from '@/platform/storage/stored-value';

interface Kept<Answer> {
  answer: Answer;
  /** In milliseconds. */
  keptAt: number;
}

/**
 * The newest answer to one of the first screen's questions, kept on the device: the next start
 * shows it at once, until the server has answered again.
 */
export function keptAnswer<Answer>(storageKey: string) {
  const stored = storedValue(
    storageKey,
    asJson((kept) => kept as Kept<Answer>),
    null,
  );
  return {
    keep: (answer: Answer) => stored.set({ answer, keptAt: Date.now() }),
    async restore(
      client: QueryClient,
      queryKey: QueryKey,
      toData: (answer: Answer, isOfToday: boolean) => unknown,
    ): Promise<void> {
      const { answer, keptAt } = (await stored.get()) ?? {};
      // Earlier versions didn't say of which day it is.
      if (!answer || !keptAt || client.getQueryData(queryKey) !== undefined) return;
      const isOfToday = new Date(keptAt).toDateString() === new Date().toDateString();
      // Never fresh, it is asked for again as soon as it is drawn.
      client.setQueryData(queryKey, toData(answer, isOfToday), { updatedAt: 0 });
    },
    /** Another reader must not see it. */
    forget: stored.remove,
  };
}
