import { useFocusEffect } from 'expo-router';
import { type Ref, useCallback, useRef } from 'react';
import type { View } from 'react-native';

/** The screens, each with what the keyboard or the pointer was at last in it. */
const screens = new WeakMap<Element, HTMLElement | null>();

document.addEventListener('focusin', ({ target }) => {
  if (!(target instanceof HTMLElement)) return;
  for (let node = target.parentElement; node; node = node.parentElement) {
    if (screens.has(node)) screens.set(node, target);
  }
});

function focus(element: HTMLElement) {
  if (element.tabIndex < 0 && !element.hasAttribute('tabindex')) {
    element.tabIndex = -1;
    // Else it would also take the focus at every click into it.
    element.addEventListener('blur', () => element.removeAttribute('tabindex'), { once: true });
  }
  element.focus({ preventScroll: true });
}

const hasFocus = () => document.activeElement !== document.body;
/** A field would bring up the keyboard, or open its suggestions. */
const FIELDS = ':read-write, iframe';

let opened: HTMLElement | null = null;
/** A page begins at its top by itself, and its start has better things to do. */
let hasStarted = false;

/** A group of screens opens together with the one that it shows, and knows best where the reader was. */
function open(screen: HTMLElement) {
  if (opened?.contains(screen)) return;
  const isFirst = !opened;
  opened = screen;
  if (!isFirst) return;
  // By then the browser has taken the focus from the screen before, and this one is drawn.
  requestAnimationFrame(() => setTimeout(settle));
}

function settle() {
  const screen = opened;
  opened = null;
  const isStart = !hasStarted;
  hasStarted = true;
  if (!screen || isStart || hasFocus()) return;
  const last = screens.get(screen);
  if (last?.isConnected && !last.matches(FIELDS)) focus(last);
  if (!hasFocus()) focus(screen);
}

/** Takes the focus as the screen opens, and gives it back to what had it when the reader returns. */
export function useScreenFocus(): Ref<View> | undefined {
  const view = useRef<View>(null);
  useFocusEffect(
    useCallback(() => {
      const screen = view.current as unknown as HTMLElement | null;
      if (!screen) return;
      if (!screens.has(screen)) screens.set(screen, null);
      open(screen);
    }, []),
  );
  return view;
}

const SCROLL_KEYS = ['PageDown', 'PageUp', 'ArrowDown', 'ArrowUp', 'Home', 'End', ' '];

// A browser scrolls what holds the focus, and a screen's own scroller lies inside it.
document.addEventListener('keydown', ({ key, defaultPrevented }) => {
  const focused = document.activeElement;
  if (defaultPrevented || !focused || !SCROLL_KEYS.includes(key)) return;
  if (focused !== document.body && !screens.has(focused)) return;
  const { left, top, width, height } = focused.getBoundingClientRect();
  let node = document.elementFromPoint(left + width / 2, top + height / 2);
  while (node && !isScroller(node)) node = node.parentElement;
  if (node instanceof HTMLElement) focus(node);
});

const isScroller = (element: Element) =>
  element.scrollHeight > element.clientHeight &&
  /auto|scroll/.test(getComputedStyle(element).overflowY);
