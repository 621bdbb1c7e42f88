import { useSafeAreaInsets } from 'react-native-safe-area-context';

const BUTTON_HEIGHT = 36;
/** Height of the fade below the buttons, under which the scrolled text disappears. */
export const TOP_FADE_HEIGHT = 20;

/**
 * Space above the floating buttons. At least 20, because the inset can be 0 while the status bar is
 * hidden.
 */
export function useHeaderTopInset(): number {
  return Math.max(useSafeAreaInsets().top, 20);
}

/** Height of the floating buttons with the space above and the fade below them. */
export const useTopBarHeight = () => useHeaderTopInset() + BUTTON_HEIGHT + TOP_FADE_HEIGHT;
