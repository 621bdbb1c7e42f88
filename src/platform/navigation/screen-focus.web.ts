import { useFocusEffect } from 'expo-router';
import { type Ref, useCallback, useRef } from 'react';
import type { View } from 'react-native';

/** Each screen with the element inside it that was focused last. */
const screens = new WeakMap<Element, HTMLElement | null>();

document.addEventListener('focusin', ({ target }) => {
  if (!(target instanceof HTMLElement)) return;
  for (let node = target.parentElement; node; node = node.parentElement) {
    if (screens.has(node)) screens.set(node, target);
  }
});

/** Only keyboard users see a focus ring. Safari would never show it for a focus set by a script. */
let focusVisible = false;
for (const type of ['keydown', 'pointerdown']) {
  document.addEventListener(type, () => (focusVisible = type === 'keydown'), { capture: true });
}

const TAB_STOPS = '[tabindex="0"], a, button, input, textarea, iframe';

/**
 * Keeps the Tab key out of what is hidden from screen readers, such as the tabs that aren't open:
 * the focus would be invisible, or the browser would scroll the element into view. It is `inert`
 * only while the focus moves, since `inert` also blocks touches.
 */
function keepFocusOut({ key }: KeyboardEvent) {
  if (key !== 'Tab') return;
  for (const element of document.querySelectorAll<HTMLElement>('[aria-hidden="true"]')) {
    if (element.inert || !element.querySelector(TAB_STOPS)) continue;
    element.inert = true;
    // The browser moves the focus right after all keydown listeners have run.
    setTimeout(() => {
      element.inert = false;
    });
  }
}
document.addEventListener('keydown', keepFocusOut, { capture: true });

function focus(element: HTMLElement) {
  if (element.tabIndex < 0 && !element.hasAttribute('tabindex')) {
    element.tabIndex = -1;
    // With a permanent tabindex, the element would also take the focus on every click inside it.
    element.addEventListener('blur', () => element.removeAttribute('tabindex'), { once: true });
  }
  element.focus({ preventScroll: true, focusVisible });
}

const hasFocus = () => document.activeElement !== document.body;
/**
 * Not focused automatically: a text field would open the keyboard or its suggestions, and an iframe
 * would take all key presses from the app.
 */
const FIELDS = ':read-write, iframe';

let openedScreen: HTMLElement | null = null;
/** The first screen isn't focused: the browser starts at the top of the page anyway. */
let hasStarted = false;

/**
 * A navigator and the screen inside it open together. The outer one is used, because it knows which
 * element was focused last in any of its screens.
 */
function scheduleFocus(screen: HTMLElement) {
  if (openedScreen?.contains(screen)) return;
  const isFirst = !openedScreen;
  openedScreen = screen;
  if (!isFirst) return;
  // Wait until the previous screen has lost the focus and this one is rendered.
  requestAnimationFrame(() => setTimeout(focusOpenedScreen));
}

function focusOpenedScreen() {
  const screen = openedScreen;
  openedScreen = null;
  const isStart = !hasStarted;
  hasStarted = true;
  if (!screen || isStart || hasFocus()) return;
  const last = screens.get(screen);
  if (last?.isConnected && !last.matches(FIELDS)) focus(last);
  if (!hasFocus()) focus(screen);
}

/**
 * Focuses a screen when it opens, or the element that was focused last when the user returns to it.
 * Does nothing if another element already has the focus.
 */
export function useScreenFocus(): Ref<View> | undefined {
  const view = useRef<View>(null);
  useFocusEffect(
    useCallback(() => {
      const screen = view.current as unknown as HTMLElement | null;
      if (!screen) return;
      if (!screens.has(screen)) screens.set(screen, null);
      scheduleFocus(screen);
    }, []),
  );
  return view;
}

const SCROLL_KEYS = ['PageDown', 'PageUp', 'ArrowDown', 'ArrowUp', 'Home', 'End', ' '];

// These keys scroll the focused element or its parents, but a screen's scroller is inside the
// screen. So move the focus from the screen to its scroller.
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

// In Firefox, the Tab key also stops at each scroller. Like other browsers, skip those that contain
// something else to focus.
if (navigator.userAgent.includes('Firefox')) {
  document.addEventListener(
    'keydown',
    ({ key }) => {
      if (key !== 'Tab') return;
      for (const element of document.querySelectorAll<HTMLElement>('div:not([tabindex])')) {
        const { scrollWidth, clientWidth, scrollHeight, clientHeight } = element;
        if (scrollWidth <= clientWidth && scrollHeight <= clientHeight) continue;
        if (!element.querySelector(TAB_STOPS)) continue;
        element.tabIndex = -1;
        // The browser moves the focus right after all keydown listeners have run.
        setTimeout(() => element.removeAttribute('tabindex'));
      }
    },
    { capture: true },
  );
}
