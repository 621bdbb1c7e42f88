import type { QueryClient, QueryKey } from '@tanstack/react-query';

import { asJson, storedValue } from '@/platform/storage/stored-value';

interface Kept<Answer> {
  queryKey: QueryKey;
  answer: Answer;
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
    keep: (queryKey: QueryKey, answer: Answer) => stored.set({ queryKey, answer }),
    async restore(client: QueryClient, toData: (answer: Answer) => unknown): Promise<void> {
      const kept = await stored.get();
      if (!kept?.answer || client.getQueryData(kept.queryKey) !== undefined) return;
      // Never fresh, it is asked for again as soon as it is drawn.
      client.setQueryData(kept.queryKey, toData(kept.answer), { updatedAt: 0 });
    },
    /** Another reader must not see it. */
    forget: stored.remove,
  };
}
