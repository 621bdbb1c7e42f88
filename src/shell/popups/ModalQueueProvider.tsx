import { createContext, type ReactNode, use, useState } from 'react';

import { EMPTY_QUEUE, releaseTurn, requestTurn } from './popup-queue';

export interface ModalQueueContextValue {
  /** The popup that may be visible now. */
  activeId: string | null;
  requestShow: (id: string, options?: { priority?: number }) => void;
  release: (id: string) => void;
}

const ModalQueueContext = createContext<ModalQueueContextValue>({
  activeId: null,
  requestShow() {},
  release() {},
});

/** A queue for popups that open automatically: only one of them is visible at a time. */
export function ModalQueueProvider({ children }: { children: ReactNode }) {
  const [queue, setQueue] = useState(EMPTY_QUEUE);
  const [actions] = useState(() => ({
    requestShow: (id: string, options?: { priority?: number }) =>
      setQueue((current) => requestTurn(current, id, options?.priority)),
    release: (id: string) => setQueue((current) => releaseTurn(current, id)),
  }));
  const { activeId } = queue;
  return <ModalQueueContext value={{ activeId, ...actions }}>{children}</ModalQueueContext>;
}

export function useModalQueue(): ModalQueueContextValue {
  return use(ModalQueueContext);
}

/** Whether this popup may be visible now. */
export function useModalSlot(id: string): boolean {
  return useModalQueue().activeId === id;
}
