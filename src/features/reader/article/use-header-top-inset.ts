import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** The room above the article screen's header, also while the status bar is hidden. */
export function useHeaderTopInset(): number {
  return Math.max(useSafeAreaInsets().top, 20);
}
