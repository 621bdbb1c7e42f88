import type { ViewProps } from 'react-native';

/**
 * Hides a pane that stays mounted. With `display: 'none'`, its lists would lose
 * their scroll position.
 */
export const HIDDEN_PANE: ViewProps = {
  importantForAccessibility: 'no-hide-descendants',
  style: { opacity: 0, pointerEvents: 'none' },
};

/** Hides an element from screen readers while others cover it, as in a stack of cards. */
export const COVERED: ViewProps = { importantForAccessibility: 'no-hide-descendants' };
