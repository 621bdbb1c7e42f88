import type { ViewProps, ViewStyle } from 'react-native';

/** Unlike `opacity: 0`, this also keeps keyboard focus and screen readers out. */
export const HIDDEN_PANE: ViewProps = { style: { visibility: 'hidden' } as ViewStyle };

/**
 * Hides a covered element from screen readers and the Tab key: the browser would scroll a focused
 * element into view. It is `inert` only while the focus moves, since `inert` also blocks touches.
 */
export const COVERED = { 'aria-hidden': true, dataSet: { covered: true } } as ViewProps;

document.addEventListener('keydown', keepFocusOut, { capture: true });

function keepFocusOut({ key }: KeyboardEvent) {
  if (key !== 'Tab') return;
  for (const element of document.querySelectorAll<HTMLElement>('[data-covered]')) {
    if (element.inert) continue;
    element.inert = true;
    // The browser moves the focus right after all keydown listeners have run.
    setTimeout(() => {
      element.inert = false;
    });
  }
}
