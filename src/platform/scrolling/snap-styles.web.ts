import type { ViewStyle } from 'react-native';

/**
 * CSS scroll snap, since react-native-web ignores `snapToInterval`. `inset` is the padding before
 * the first stop.
 */
export const snapStyles = (inset: number) => ({
  scroller: {
    scrollSnapType: 'x mandatory',
    scrollPaddingLeft: inset,
    overscrollBehaviorX: 'contain',
  } as ViewStyle,
  stop: { scrollSnapAlign: 'start' } as ViewStyle,
});
