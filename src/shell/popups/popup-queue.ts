/** Only one popup is active. The others wait in the order in which they will be shown. */
export interface PopupQueue {
  activeId: string | null;
  waiting: readonly { id: string; priority: number }[];
}

export const EMPTY_QUEUE: PopupQueue = { activeId: null, waiting: [] };

/**
 * Adds a popup by priority, then by the order of the requests. A repeated request changes nothing.
 */
export function requestTurn(queue: PopupQueue, id: string, priority = 0): PopupQueue {
  const { activeId, waiting } = queue;
  if (activeId === null) return { activeId: id, waiting };
  if (activeId === id || waiting.some((entry) => entry.id === id)) return queue;
  const firstLower = waiting.findIndex((entry) => entry.priority < priority);
  const index = firstLower < 0 ? waiting.length : firstLower;
  const entry = { id, priority };
  return { activeId, waiting: [...waiting.slice(0, index), entry, ...waiting.slice(index)] };
}

export function releaseTurn(queue: PopupQueue, id: string): PopupQueue {
  const { activeId, waiting } = queue;
  if (activeId === id) return { activeId: waiting[0]?.id ?? null, waiting: waiting.slice(1) };
  if (!waiting.some((entry) => entry.id === id)) return queue;
  return { activeId, waiting: waiting.filter((entry) => entry.id !== id) };
}
