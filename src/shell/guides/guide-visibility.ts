type Listener = (visible: boolean) => void;

const showing = new Set<string>();
const listeners = new Set<Listener>();

/** While this is true, popups that open by themselves have to wait. */
export function isGuideOverlayVisible(): boolean {
  return showing.size > 0;
}

export function setGuideOverlayVisible(overlayKey: string, visible: boolean): void {
  const before = isGuideOverlayVisible();
  if (visible) showing.add(overlayKey);
  else showing.delete(overlayKey);
  const now = isGuideOverlayVisible();
  if (now !== before) [...listeners].forEach((listener) => listener(now));
}

export function subscribeGuideOverlayVisibility(listener: Listener): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}
