import { useEffectEvent, useLayoutEffect } from 'react';

/** What lies over the page, the newest last. */
const layers = new Set<() => void>();

/** While `open`, it closes when the system brings up another page. `useBackButton` sees to it. */
export function useLayer(open: boolean, onClose: () => void) {
  const close = useEffectEvent(onClose);
  useLayoutEffect(() => {
    if (!open) return;
    const layer = () => close();
    layers.add(layer);
    return () => void layers.delete(layer);
  }, [open]);
}

/**
 * For a page that a link or a notification opens. A sheet would stay above it and act on the page
 * before; a window would vanish with that page, but keep the back button.
 */
export function closeLayers(): void {
  for (const close of [...layers].reverse()) close();
}
