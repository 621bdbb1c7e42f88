import { createContext, use, useEffectEvent, useLayoutEffect } from 'react';
import { create } from 'zustand';

/** What lies over the page, the newest last. */
const layers = new Set<{ close: () => void; isInFront: boolean }>();

/** While `open`, it closes when the system brings up another page. `useBackButton` sees to it. */
export function useLayer(open: boolean, onClose: () => void) {
  const close = useEffectEvent(onClose);
  const isInFront = use(InFront);
  useLayoutEffect(() => {
    if (!open) return;
    const layer = { close: () => close(), isInFront };
    layers.add(layer);
    return () => void layers.delete(layer);
  }, [open, isInFront]);
}

/**
 * For a page that opens by itself, as that of a link or a notification. A sheet would stay above it
 * and act on the page before; a window would vanish with that page, but keep the back button.
 */
export function closeLayers(): void {
  for (const { close } of [...layers].reverse()) close();
}

/** The same for all but a login, which goes on. */
export function closeLayersBehindLogin(): void {
  for (const { close, isInFront } of [...layers].reverse()) if (!isInFront) close();
}

const useAside = create(() => false);

/**
 * A login comes between: what lies over the pages steps aside for it, and is there again afterwards
 * with all that the reader has typed.
 */
export const putLayersAside = (isAside: boolean): void => useAside.setState(isAside, true);

export const areLayersAside = (): boolean => useAside.getState();

/** Tells of every change until the returned function is called. */
export const onLayersAside = (listener: (isAside: boolean) => void): (() => void) =>
  useAside.subscribe(listener);

/** Holds the login itself, whose own windows and sheets stay where they are. */
export const InFront = createContext(false);

/** Whether what lies over the pages here is to be out of sight for now. */
export function useIsAside(): boolean {
  const isInFront = use(InFront);
  return useAside() && !isInFront;
}
