import type { ViewProps, ViewStyle } from 'react-native';

/** Keeps the keyboard's focus and screen readers away too. */
export const HIDDEN_PANE: ViewProps = { style: { visibility: 'hidden' } as ViewStyle };

/** The keyboard's focus would scroll it into view, and the rest out of it. */
export const COVERED = { inert: true } as ViewProps;
