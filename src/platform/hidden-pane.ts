import type { ViewProps } from 'react-native';

/**
 * Hides a pane that stays mounted. With `display: 'none'`, its lists would lose
 * their scroll position.
 */
export const HIDDEN_PANE: ViewProps = {
  importantForAccessibility: 'no-hide-descendants',
  style: { opacity: 0, pointerEvents: 'none' },
};
