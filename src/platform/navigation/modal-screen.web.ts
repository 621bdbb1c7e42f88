import type { View, ViewStyle } from 'react-native';

type Layer = { element: HTMLElement | null; onEscape: () => void };

const layers: Layer[] = [];
let covered: HTMLElement[] = [];

/** Leaves only the topmost layer, and the dialogs above it, to the keyboard. */
function cover() {
  for (const element of covered) element.inert = false;
  covered = [];
  let node = layers.at(-1)?.element ?? null;
  for (; node?.parentElement && node !== document.body; node = node.parentElement) {
    for (const sibling of node.parentElement.children) {
      if (sibling === node || !(sibling instanceof HTMLElement) || sibling.inert) continue;
      // An empty element may be the place of a dialog that has yet to open.
      if (sibling.childElementCount === 0 || sibling.querySelector(DIALOG)) continue;
      // Messages are to be heard whatever lies over the page.
      if (sibling.role === 'status') continue;
      sibling.inert = true;
      covered.push(sibling);
    }
  }
}

const DIALOG = '[aria-modal="true"], dialog[open]';

function onKeyDown({ key, isComposing }: KeyboardEvent) {
  // A dialog above the layer closes first.
  if (key === 'Escape' && !isComposing && !document.querySelector(DIALOG)) {
    layers.at(-1)?.onEscape();
  }
}

export function holdModalScreen(
  screen: View | null,
  onEscape: () => void,
  _start?: View | null,
): () => void {
  const element = screen as unknown as HTMLElement | null;
  const layer = { element, onEscape };
  const opener = document.activeElement;
  if (layers.push(layer) === 1) document.addEventListener('keydown', onKeyDown);
  cover();
  // A frame keeps the keyboard even where nothing can reach it any more.
  if (opener instanceof HTMLIFrameElement && opener.closest('[inert]')) opener.blur();
  const dialog = element?.querySelector<HTMLElement>('[role="dialog"]');
  if (dialog && !dialog.contains(document.activeElement)) {
    dialog.tabIndex = -1;
    dialog.focus({ preventScroll: true });
  }

  return () => {
    layers.splice(layers.indexOf(layer), 1);
    if (layers.length === 0) document.removeEventListener('keydown', onKeyDown);
    cover();
    // While it slides out, it may still have the focus.
    const focused = document.activeElement;
    if (focused instanceof HTMLElement && element?.contains(focused)) focused.blur();
    if (document.activeElement === document.body && opener instanceof HTMLElement) {
      opener.focus({ preventScroll: true });
    }
  };
}

/**
 * For what is to keep its place and its size while nobody sees or touches it. Where a browser leaves
 * out touches, parts of it may take them again.
 */
export const OUT_OF_SIGHT = { visibility: 'hidden' } as ViewStyle;

/**
 * For what clips panels or cards that slide in. A browser scrolls even hidden content into view when
 * it gets the focus, and would leave them too high.
 */
export const UNSCROLLED = { overflowX: 'clip', overflowY: 'clip' } as ViewStyle;
