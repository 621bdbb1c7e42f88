import type { View, ViewStyle } from 'react-native';

/**
 * Keeps the keyboard inside a screen that stands over others, and hears the key that closes it. A
 * phone's system does both by itself.
 */
export function holdModalScreen(_screen: View | null, _onEscape: () => void): () => void {
  return () => {};
}

/** For what clips a panel that slides in, or cards that move. */
export const UNSCROLLED: ViewStyle = {};
