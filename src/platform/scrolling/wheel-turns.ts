import { WHEEL_REST } from './edge-gesture';

/** Less is a touchpad's jitter, in pixels. */
const LEAST_WAY = 12;

/** Whether something between the pointer and the area can still scroll that way. */
function scrollsInside(area: HTMLElement, { target, deltaY }: WheelEvent): boolean {
  for (let part = target as Element | null; part && part !== area; part = part.parentElement) {
    const room =
      deltaY < 0 ? part.scrollTop : part.scrollHeight - part.clientHeight - part.scrollTop;
    if (room >= 1 && /auto|scroll/.test(getComputedStyle(part).overflowY)) return true;
  }
  return false;
}

/**
 * Tells once of each movement of the wheel, or over a touchpad with all its momentum, and of none
 * that has scrolled something in the area. Returns how to stop it.
 */
export function turnByWheel(area: HTMLElement, turn: (by: 1 | -1) => void): () => void {
  let way = 0;
  let isSpent = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let frame = 0;

  const keepGoing = () => {
    clearTimeout(timer);
    cancelAnimationFrame(frame);
  };
  const rest = () => {
    way = 0;
    isSpent = false;
  };

  function follow(event: WheelEvent) {
    // With the control key it is a pinch.
    if (event.ctrlKey) return;
    keepGoing();
    // A busy page hears with its next frame that the wheel has gone on meanwhile.
    timer = setTimeout(() => (frame = requestAnimationFrame(rest)), WHEEL_REST);
    if (isSpent || Math.abs(event.deltaX) > Math.abs(event.deltaY)) return;
    isSpent = scrollsInside(area, event);
    way += event.deltaY;
    if (isSpent || Math.abs(way) < LEAST_WAY) return;
    isSpent = true;
    turn(way > 0 ? 1 : -1);
  }

  area.addEventListener('wheel', follow, { passive: true });
  return () => {
    area.removeEventListener('wheel', follow);
    keepGoing();
  };
}
