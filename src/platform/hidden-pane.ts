import type { ViewProps } from 'react-native';

/**
 * For what stays drawn while something else stands in its place. Taken out of the layout, its lists
 * would forget how far they are scrolled.
 */
export const HIDDEN_PANE: ViewProps = {
  importantForAccessibility: 'no-hide-descendants',
  style: { opacity: 0, pointerEvents: 'none' },
};

/** For what lies beneath something and can at most be seen at its edge. */
export const COVERED: ViewProps = { importantForAccessibility: 'no-hide-descendants' };
