import { createContext, use, useEffectEvent, useLayoutEffect } from 'react';
import { create } from 'zustand';

/**
 * The open overlays (sheets, dialogs, menus, the login), the topmost last. `isInFront` is true for
 * the login and the overlays inside it.
 */
const openOverlays = new Set<{ close: () => void; isInFront: boolean }>();

/** Lets `closeOverlays` close an overlay while it is `open`. `useBackButton` calls this for you. */
export function useOverlay(open: boolean, onClose: () => void) {
  const close = useEffectEvent(onClose);
  const isInFront = use(InsideLoginContext);
  useLayoutEffect(() => {
    if (!open) return;
    const overlay = { close: () => close(), isInFront };
    openOverlays.add(overlay);
    return () => void openOverlays.delete(overlay);
  }, [open, isInFront]);
}

/**
 * Closes all overlays. Call it before the app opens a page by itself, for example for a link or a
 * notification: an open sheet would stay on top of the new page and act on the old one, and a
 * dialog would disappear with the old page but keep the back button.
 */
export function closeOverlays(): void {
  for (const { close } of [...openOverlays].reverse()) close();
}

/** Closes all overlays except the login and the overlays inside it. */
export function closeOverlaysExceptLogin(): void {
  for (const { close, isInFront } of [...openOverlays].reverse()) if (!isInFront) close();
}

const useOverlaysHidden = create(() => false);

/**
 * Hides the overlays while the login is open. They stay mounted or keep their state, so what the
 * user typed is there again afterwards.
 */
export const setOverlaysHidden = (isHidden: boolean): void =>
  useOverlaysHidden.setState(isHidden, true);

export const areOverlaysHidden = (): boolean => useOverlaysHidden.getState();

/** Notifies when the overlays are hidden or shown again. Returns the unsubscribe function. */
export const onOverlaysHiddenChange = (listener: (isHidden: boolean) => void): (() => void) =>
  useOverlaysHidden.subscribe(listener);

/** `true` inside the login, whose own dialogs and sheets stay visible. */
export const InsideLoginContext = createContext(false);

/** Whether the overlays of this part of the tree must be hidden, because the login is open. */
export function useIsHiddenByLogin(): boolean {
  const isInFront = use(InsideLoginContext);
  return useOverlaysHidden() && !isInFront;
}
