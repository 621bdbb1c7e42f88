import type { View, ViewStyle } from 'react-native';

type Layer = { element: HTMLElement | null; onEscape: () => void };

/** The open overlays, the newest last. */
const layers: Layer[] = [];
let inertElements: HTMLElement[] = [];

/**
 * Makes the page inert outside the layer that was opened last, with the exceptions below. If no
 * layer is open, nothing stays inert.
 */
function updateInertElements() {
  for (const element of inertElements) element.inert = false;
  inertElements = [];
  let node = layers.at(-1)?.element ?? null;
  for (; node?.parentElement && node !== document.body; node = node.parentElement) {
    for (const sibling of node.parentElement.children) {
      if (sibling === node || !(sibling instanceof HTMLElement) || sibling.inert) continue;
      // An empty element may be the container of a dialog that opens later.
      if (sibling.childElementCount === 0 || sibling.querySelector(DIALOG)) continue;
      // Screen readers should announce status messages even under an overlay.
      if (sibling.role === 'status') continue;
      sibling.inert = true;
      inertElements.push(sibling);
    }
  }
}

const DIALOG = '[aria-modal="true"], dialog[open]';

function onKeyDown({ key, isComposing }: KeyboardEvent) {
  // An open dialog above the layer handles Escape itself.
  if (key === 'Escape' && !isComposing && !document.querySelector(DIALOG)) {
    layers.at(-1)?.onEscape();
  }
}

export function trapFocus(
  screen: View | null,
  onEscape: () => void,
  _initialFocus?: View | null,
): () => void {
  const element = screen as unknown as HTMLElement | null;
  const layer = { element, onEscape };
  const opener = document.activeElement;
  if (layers.push(layer) === 1) document.addEventListener('keydown', onKeyDown);
  updateInertElements();
  // A focused iframe receives keys even after it has become inert.
  if (opener instanceof HTMLIFrameElement && opener.closest('[inert]')) opener.blur();
  const dialog = element?.querySelector<HTMLElement>('[role="dialog"]');
  if (dialog && !dialog.contains(document.activeElement)) {
    dialog.tabIndex = -1;
    dialog.focus({ preventScroll: true });
  }

  return () => {
    layers.splice(layers.indexOf(layer), 1);
    if (layers.length === 0) document.removeEventListener('keydown', onKeyDown);
    updateInertElements();
    // The layer may still have the focus while it slides out.
    const focused = document.activeElement;
    if (focused instanceof HTMLElement && element?.contains(focused)) focused.blur();
    if (document.activeElement === document.body && opener instanceof HTMLElement) {
      opener.focus({ preventScroll: true });
    }
  };
}

/**
 * Hides an element and blocks its touches, without changing the layout. `pointerEvents: 'none'`
 * wouldn't be enough, because its children can override it.
 */
export const HIDDEN_IN_PLACE = { visibility: 'hidden' } as ViewStyle;

/**
 * For containers that clip sliding panels or cards. With `overflow: hidden`, the browser would
 * still scroll to a clipped element that gets the focus, and leave the content shifted.
 */
export const CLIPPED = { overflowX: 'clip', overflowY: 'clip' } as ViewStyle;
