import type { ViewStyle } from 'react-native';

/** Only needed in browsers. On phones, `snapToInterval` does the snapping. */
export const snapStyles = (_inset: number): { scroller?: ViewStyle; stop?: ViewStyle } => ({});
