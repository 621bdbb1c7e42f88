import { AccessibilityInfo, TextInput, type View, type ViewStyle } from 'react-native';

/**
 * Duration of an overlay's opening animation, in milliseconds. The screen reader's focus can only
 * be moved after that.
 */
const OPENING_DURATION = 350;

/**
 * For an open overlay. In browsers, traps the keyboard focus inside and calls `onEscape` for the
 * Escape key. On phones, moves the screen reader's focus to `initialFocus`.
 */
export function trapFocus(
  _screen: View | null,
  _onEscape: () => void,
  initialFocus: View | null = null,
): () => void {
  const timer = setTimeout(() => {
    // A focused text field keeps the focus.
    if (!initialFocus || TextInput.State.currentlyFocusedInput()) return;
    AccessibilityInfo.sendAccessibilityEvent(initialFocus, 'focus');
  }, OPENING_DURATION);
  return () => clearTimeout(timer);
}

/** Hides an element and blocks its touches, without changing the layout. */
export const HIDDEN_IN_PLACE: ViewStyle = { opacity: 0, pointerEvents: 'none' };

/** For containers that clip sliding panels or cards. Only needed in browsers. */
export const CLIPPED: ViewStyle = {};
