import type { ViewProps, ViewStyle } from 'react-native';

/** Unlike `opacity: 0`, this also keeps keyboard focus and screen readers out. */
export const HIDDEN_PANE: ViewProps = { style: { visibility: 'hidden' } as ViewStyle };
