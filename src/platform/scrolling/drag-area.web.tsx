import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

import type { DragAreaProps } from './drag-area-props';
import { watchWheelTurns } from './wheel-turns';

/** Movements shorter than this count as a click, in pixels. */
const DRAG_START = 5;
/** A release has no speed if the pointer hasn't moved for this long, in milliseconds. */
const HOLD_TIME = 100;

export function DragArea({ speed, onWheelTurn, ...props }: DragAreaProps) {
  const area = useRef<View>(null);
  useLayoutEffect(
    () =>
      watchDrags(area.current as unknown as HTMLElement, (releaseSpeed) =>
        speed?.set(releaseSpeed),
      ),
    [speed],
  );
  const turn = useEffectEvent((direction: 1 | -1) => onWheelTurn?.(direction));
  const hasWheelListener = onWheelTurn !== undefined;
  useLayoutEffect(() => {
    if (hasWheelListener)
      return watchWheelTurns(area.current as unknown as HTMLElement, (direction) =>
        turn(direction),
      );
  }, [hasWheelListener]);
  return <View ref={area} {...props} />;
}

/**
 * Reports the vertical speed of each press when it ends, and keeps drags from causing clicks and
 * long presses.
 */
function watchDrags(area: HTMLElement, onRelease: (speed: number) => void): () => void {
  const listeners = new AbortController();
  const options = { capture: true, signal: listeners.signal };
  let down: PointerEvent | undefined;
  let last: PointerEvent | undefined;
  let isDragged = false;

  const start = (event: PointerEvent) => {
    down = last = event;
    isDragged = false;
  };
  const move = (event: PointerEvent) => {
    if (!down) return;
    last = event;
    const distance = Math.hypot(event.clientX - down.clientX, event.clientY - down.clientY);
    if (isDragged || distance <= DRAG_START) return;
    isDragged = true;
    // react-native-web cancels the press under the finger when it gets a "scroll" event.
    area.dispatchEvent(new Event('scroll'));
  };
  const end = (up: PointerEvent) => {
    if (!down || !last) return;
    const wasHeldStill = up.timeStamp - last.timeStamp > HOLD_TIME;
    const time = Math.max(last.timeStamp - down.timeStamp, 1);
    onRelease(wasHeldStill ? 0 : (1000 * (last.clientY - down.clientY)) / time);
    down = undefined;
  };
  const click = (event: MouseEvent) => {
    // Clicks by keyboard have a `detail` of 0.
    if (isDragged && event.detail > 0) event.stopPropagation();
    isDragged = false;
  };

  area.addEventListener('pointerdown', start, options);
  area.addEventListener('pointermove', move, options);
  area.addEventListener('pointerup', end, options);
  area.addEventListener('pointercancel', end, options);
  area.addEventListener('click', click, options);
  // Otherwise the browser would start to drag an image.
  area.addEventListener('dragstart', (event) => event.preventDefault(), options);

  return () => listeners.abort();
}
