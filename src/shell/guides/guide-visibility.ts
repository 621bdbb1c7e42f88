type Listener = (visible: boolean) => void;

const visibleOverlays = new Set<string>();
const listeners = new Set<Listener>();

/** While this is true, popups that open by themselves have to wait. */
export function isGuideOverlayVisible(): boolean {
  return visibleOverlays.size > 0;
}

export function setGuideOverlayVisible(overlayKey: string, visible: boolean): void {
  const before = isGuideOverlayVisible();
  if (visible) visibleOverlays.add(overlayKey);
  else visibleOverlays.delete(overlayKey);
  const now = isGuideOverlayVisible();
  if (now !== before) [...listeners].forEach((listener) => listener(now));
}

export function subscribeGuideOverlayVisibility(listener: Listener): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}
