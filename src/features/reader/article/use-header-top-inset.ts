import { useSafeAreaInsets } from 'react-native-safe-area-context';

const BUTTONS = 36;
/** Below the buttons, over the text that scrolls up to them. */
export const TOP_FADE = 20;

/** The room above the article screen's header, also while the status bar is hidden. */
export function useHeaderTopInset(): number {
  return Math.max(useSafeAreaInsets().top, 20);
}

/** How far the header reaches down over the article. */
export const useTopBarHeight = () => useHeaderTopInset() + BUTTONS + TOP_FADE;
