import type { ViewStyle } from 'react-native';

/** On a phone the scroller itself knows where to stop. */
export const snapStyles = (_inset: number): { scroller?: ViewStyle; stop?: ViewStyle } => ({});
