import {
  BottomSheetScrollView,
  useBottomSheet,
  useBottomSheetInternal,
} from '@gorhom/bottom-sheet';
import type { ComponentProps } from 'react';

type SheetScrollViewProps = Omit<ComponentProps<typeof BottomSheetScrollView>, 'onScroll'>;

/**
 * A finger moves a sheet to its full height before it scrolls the content. The mouse wheel and the
 * keyboard don't move the sheet, and the end of the content would stay below the screen.
 */
export function SheetScrollView(props: SheetScrollViewProps) {
  const { expand } = useBottomSheet();
  const { animatedAnimationState } = useBottomSheetInternal();
  const expandForScroll = (distance: number) => {
    // A touchpad's momentum must not open a closing sheet again.
    const isClosing = animatedAnimationState.get().nextIndex === -1;
    if (distance > 0 && !isClosing) expand();
  };
  const wheelProps = {
    // Content that fits into the full height doesn't scroll, so `onScroll` isn't enough.
    onWheel: ({ deltaY }: WheelEvent) => expandForScroll(deltaY),
  };
  return (
    <BottomSheetScrollView
      {...props}
      {...wheelProps}
      onScroll={({ nativeEvent }) => expandForScroll(nativeEvent.contentOffset.y)}
    />
  );
}
