import { WHEEL_REST } from './edge-gesture';

/** Movements shorter than this are a touchpad's jitter, in pixels. */
const LEAST_WAY = 12;

/** Whether an element inside the area, under the pointer, can still scroll in that direction. */
function scrollsInside(area: HTMLElement, { target, deltaY }: WheelEvent): boolean {
  for (let part = target as Element | null; part && part !== area; part = part.parentElement) {
    const room =
      deltaY < 0 ? part.scrollTop : part.scrollHeight - part.clientHeight - part.scrollTop;
    if (room >= 1 && /auto|scroll/.test(getComputedStyle(part).overflowY)) return true;
  }
  return false;
}

/**
 * Calls `turn` once per movement of a wheel or touchpad, including its momentum. A movement that
 * scrolls something inside the area doesn't count. Returns a cleanup function.
 */
export function turnByWheel(area: HTMLElement, turn: (by: 1 | -1) => void): () => void {
  let way = 0;
  let hasTurned = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let frame = 0;

  const keepGoing = () => {
    clearTimeout(timer);
    cancelAnimationFrame(frame);
  };
  const rest = () => {
    way = 0;
    hasTurned = false;
  };

  function follow(event: WheelEvent) {
    // Browsers report a touchpad's pinch as a wheel event with the Ctrl key.
    if (event.ctrlKey) return;
    keepGoing();
    // On a busy page, more wheel events may be queued when the timer fires. They arrive
    // before the next frame.
    timer = setTimeout(() => (frame = requestAnimationFrame(rest)), WHEEL_REST);
    if (hasTurned || Math.abs(event.deltaX) > Math.abs(event.deltaY)) return;
    hasTurned = scrollsInside(area, event);
    way += event.deltaY;
    if (hasTurned || Math.abs(way) < LEAST_WAY) return;
    hasTurned = true;
    turn(way > 0 ? 1 : -1);
  }

  area.addEventListener('wheel', follow, { passive: true });
  return () => {
    area.removeEventListener('wheel', follow);
    keepGoing();
  };
}
