import type { ViewProps, ViewStyle } from 'react-native';

/** Keeps the keyboard's focus and screen readers away too. */
export const HIDDEN_PANE: ViewProps = { style: { visibility: 'hidden' } as ViewStyle };

/**
 * The keyboard's focus would scroll it into view, and the rest out of it. Only while the focus moves
 * is it inert, as that keeps fingers away too.
 */
export const COVERED = { 'aria-hidden': true, dataSet: { covered: true } } as ViewProps;

document.addEventListener('keydown', keepFocusOut, { capture: true });

function keepFocusOut({ key }: KeyboardEvent) {
  if (key !== 'Tab') return;
  for (const element of document.querySelectorAll<HTMLElement>('[data-covered]')) {
    if (element.inert) continue;
    element.inert = true;
    // The browser moves the focus as soon as all listeners have had the key.
    setTimeout(() => {
      element.inert = false;
    });
  }
}
