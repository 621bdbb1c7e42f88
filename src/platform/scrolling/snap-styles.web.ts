import type { ViewStyle } from 'react-native';

/** A browser stops where its styles say so. `inset` is the free space before the first stop. */
export const snapStyles = (inset: number) => ({
  scroller: {
    scrollSnapType: 'x mandatory',
    scrollPaddingLeft: inset,
    overscrollBehaviorX: 'contain',
  } as ViewStyle,
  stop: { scrollSnapAlign: 'start' } as ViewStyle,
});
