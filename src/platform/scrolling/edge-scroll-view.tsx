import { ScrollView } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';

import { type EdgeScrollViewProps, edgesOf, NO_EDGES, pastEdge } from './edge-drag';

const DRAG_START = 10;

/** A scroll view that reports drags past its edges. */
export function EdgeScrollView({
  drag,
  isGrowing,
  onScroll,
  onLayout,
  onContentSizeChange,
  ...props
}: EdgeScrollViewProps) {
  const offset = useSharedValue(0);
  const viewportHeight = useSharedValue(0);
  const contentHeight = useSharedValue(0);
  const edges = useSharedValue(NO_EDGES);
  const distance = useSharedValue(0);
  const isDragged = useSharedValue(false);

  const nativeScroll = Gesture.Native();
  const pan = Gesture.Pan()
    .activeOffsetY([-DRAG_START, DRAG_START])
    .failOffsetX([-DRAG_START, DRAG_START])
    .onBegin(() => {
      edges.set(edgesOf(offset.get(), viewportHeight.get(), contentHeight.get(), isGrowing));
      distance.set(0);
      isDragged.set(false);
    })
    .onUpdate(({ translationY }) => {
      const next = pastEdge(translationY, edges.get());
      if (next === distance.get()) return;
      if (!isDragged.get()) drag.onStart();
      isDragged.set(true);
      distance.set(next);
      drag.onMove(next);
    })
    .onEnd(({ velocityY }, isReleased) => {
      if (isDragged.get()) drag.onEnd(distance.get(), isReleased ? velocityY : 0);
    });

  // The pan gesture and native scrolling run simultaneously without conflict: at an edge the list
  // can't scroll further, and elsewhere `pastEdge` returns 0.
  return (
    <GestureDetector gesture={Gesture.Simultaneous(pan, nativeScroll)}>
      <ScrollView
        {...props}
        overScrollMode="never"
        scrollEventThrottle={16}
        onScroll={(event) => {
          offset.set(event.nativeEvent.contentOffset.y);
          onScroll?.(event);
        }}
        onLayout={(event) => {
          viewportHeight.set(event.nativeEvent.layout.height);
          onLayout?.(event);
        }}
        onContentSizeChange={(width, height) => {
          contentHeight.set(height);
          onContentSizeChange?.(width, height);
        }}
      />
    </GestureDetector>
  );
}
