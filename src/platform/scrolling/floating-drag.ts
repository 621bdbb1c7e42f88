import { Gesture } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/** Movements shorter than this count as a press, in points. */
const DRAG_START = 5;

interface Corner {
  x: number;
  y: number;
}

/**
 * Lets the user drag a floating element, which stays exactly under the finger. `translationX` and
 * `translationY` can't do that: they count from where the gesture was recognized, and on a busy
 * device the finger has moved far by then.
 */
export function useFloatingDrag(initial: Corner, onDrop: (x: number, y: number) => void) {
  const x = useSharedValue(initial.x);
  const y = useSharedValue(initial.y);
  const isDragging = useSharedValue(false);
  const touch = useSharedValue(initial);
  /** Offset from the finger to the element's top left corner. */
  const grip = useSharedValue(initial);

  const drag = Gesture.Pan()
    .minDistance(DRAG_START)
    .onBegin(({ absoluteX, absoluteY }) => {
      touch.set({ x: absoluteX, y: absoluteY });
    })
    .onStart(() => {
      grip.set({ x: x.get() - touch.get().x, y: y.get() - touch.get().y });
      isDragging.set(true);
    })
    .onUpdate(({ absoluteX, absoluteY }) => {
      x.set(grip.get().x + absoluteX);
      y.set(grip.get().y + absoluteY);
    })
    .onEnd(({ absoluteX, absoluteY }) => {
      isDragging.set(false);
      // Use the release position, since `x` and `y` can be behind a fast finger.
      scheduleOnRN(onDrop, grip.get().x + absoluteX, grip.get().y + absoluteY);
    });
  return { x, y, isDragging, drag };
}
