import { createContext, use, useEffectEvent, useLayoutEffect } from 'react';
import { create } from 'zustand';

/** The open overlays (sheets, dialogs, menus, the login), the topmost last. */
const layers = new Set<{ close: () => void; isInFront: boolean }>();

/** Lets `closeLayers` close an overlay while it is `open`. `useBackButton` calls this for you. */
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
 * Closes all overlays. Call it before the app opens a page by itself, for example for a link or a
 * notification: an open sheet would stay on top of the new page and act on the old one, and a
 * dialog would disappear with the old page but keep the back button.
 */
export function closeLayers(): void {
  for (const { close } of [...layers].reverse()) close();
}

/** Closes all overlays except the login and the overlays inside it. */
export function closeLayersBehindLogin(): void {
  for (const { close, isInFront } of [...layers].reverse()) if (!isInFront) close();
}

const useAside = create(() => false);

/**
 * Hides the overlays while the login is open. They stay mounted or keep their state, so what the
 * user typed is there again afterwards.
 */
export const putLayersAside = (isAside: boolean): void => useAside.setState(isAside, true);

export const areLayersAside = (): boolean => useAside.getState();

/** Notifies when the overlays are hidden or shown again. Returns the unsubscribe function. */
export const onLayersAside = (listener: (isAside: boolean) => void): (() => void) =>
  useAside.subscribe(listener);

/** `true` inside the login, whose own dialogs and sheets stay visible. */
export const InFront = createContext(false);

/** Whether the overlays of this part of the tree must be hidden, because the login is open. */
export function useIsAside(): boolean {
  const isInFront = use(InFront);
  return useAside() && !isInFront;
}
