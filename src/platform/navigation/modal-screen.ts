import { AccessibilityInfo, TextInput, type View, type ViewStyle } from 'react-native';

/** By then it has slid in, and its start can be reached; in milliseconds. */
const OPENING = 350;

/**
 * Keeps the keyboard inside a screen that stands over others, hears the key that closes it, and
 * brings a screen reader to it. A phone's system does the first two by itself, and goes to `start`.
 */
export function holdModalScreen(
  _screen: View | null,
  _onEscape: () => void,
  start: View | null = null,
): () => void {
  const timer = setTimeout(() => {
    // A field that the reader is to write into comes first.
    if (!start || TextInput.State.currentlyFocusedInput()) return;
    AccessibilityInfo.sendAccessibilityEvent(start, 'focus');
  }, OPENING);
  return () => clearTimeout(timer);
}

/** For what is to keep its place and its size while nobody sees or touches it. */
export const OUT_OF_SIGHT: ViewStyle = { opacity: 0, pointerEvents: 'none' };

/** For what clips panels or cards that slide in. */
export const UNSCROLLED: ViewStyle = {};
