/** Movements shorter than this are a touchpad's jitter, in pixels. */
const MIN_DISTANCE = 12;
/**
 * The next turn can start after this time without an event, in milliseconds. Short enough for each
 * step of a mouse wheel to count.
 */
const TURN_PAUSE = 150;

/** Whether an element of the area, under the pointer, can still scroll in the wheel's direction. */
function scrollsInside(area: HTMLElement, { target, deltaY }: WheelEvent): boolean {
  for (let node = target as Element | null; node && node !== area; node = node.parentElement) {
    const remaining =
      deltaY < 0 ? node.scrollTop : node.scrollHeight - node.clientHeight - node.scrollTop;
    if (remaining >= 1 && /auto|scroll/.test(getComputedStyle(node).overflowY)) return true;
  }
  return false;
}

/**
 * Calls `onTurn` once per movement of a wheel or touchpad, including its momentum. A movement that
 * scrolls something inside the area doesn't count. Returns a cleanup function.
 */
export function watchWheelTurns(
  area: HTMLElement,
  onTurn: (direction: 1 | -1) => void,
): () => void {
  let distance = 0;
  let isHandled = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let frame = 0;

  const cancelReset = () => {
    clearTimeout(timer);
    cancelAnimationFrame(frame);
  };
  const reset = () => {
    distance = 0;
    isHandled = false;
  };

  function handleWheel(event: WheelEvent) {
    // Browsers report a touchpad's pinch as a wheel event with the Ctrl key.
    if (event.ctrlKey) return;
    cancelReset();
    // On a busy page, more wheel events may be queued when the timer fires. They arrive
    // before the next frame.
    timer = setTimeout(() => (frame = requestAnimationFrame(reset)), TURN_PAUSE);
    if (isHandled || Math.abs(event.deltaX) > Math.abs(event.deltaY)) return;
    isHandled = scrollsInside(area, event);
    distance += event.deltaY;
    if (isHandled || Math.abs(distance) < MIN_DISTANCE) return;
    isHandled = true;
    onTurn(distance > 0 ? 1 : -1);
  }

  area.addEventListener('wheel', handleWheel, { passive: true });
  return () => {
    area.removeEventListener('wheel', handleWheel);
    cancelReset();
  };
}
