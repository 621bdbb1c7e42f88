import { Gesture } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/** Less is a press with an unsteady finger. */
const DRAG_START = 5;

interface Corner {
  x: number;
  y: number;
}

/**
 * Lets the reader carry something that floats over the app. It stays under the spot where the finger
 * has touched it: a gesture's own way counts only from where the gesture began, which is behind the
 * finger, and far behind on a busy device.
 */
export function useFloatingDrag(first: Corner, onDrop: (x: number, y: number) => void) {
  const x = useSharedValue(first.x);
  const y = useSharedValue(first.y);
  const isDragging = useSharedValue(false);
  const touch = useSharedValue(first);
  /** From the finger to the corner. */
  const grip = useSharedValue(first);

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
      // Not where it was drawn last: a quick finger has left that behind.
      scheduleOnRN(onDrop, grip.get().x + absoluteX, grip.get().y + absoluteY);
    });
  return { x, y, isDragging, drag };
}
