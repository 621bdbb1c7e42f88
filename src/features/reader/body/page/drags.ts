/** Movement after which a touch counts as either a horizontal drag or a vertical scroll. */
const DIRECTION_THRESHOLD_PX = 6;

/** Calls `onChange` when a horizontal drag starts in the area, and when it ends. */
export function watchDrags(area: HTMLElement, onChange: (dragging: boolean) => void) {
  let start: Touch | undefined;
  let touched: HTMLElement | undefined;
  let dragging = false;

  function move({ touches: [touch] }: TouchEvent) {
    if (!start || !touch) return;
    const horizontal = Math.abs(touch.clientX - start.clientX);
    const vertical = Math.abs(touch.clientY - start.clientY);
    if (Math.max(horizontal, vertical) <= DIRECTION_THRESHOLD_PX) return;
    // Decide only once per touch: while the article scrolls, the page moves along with the finger.
    start = undefined;
    dragging = horizontal > vertical;
    if (dragging) onChange(true);
  }

  function end() {
    touched?.removeEventListener('touchmove', move);
    touched?.removeEventListener('touchend', end);
    touched?.removeEventListener('touchcancel', end);
    touched = undefined;
    start = undefined;
    if (!dragging) return;
    dragging = false;
    onChange(false);
  }

  function begin({ target, touches }: TouchEvent) {
    if (touches.length > 1) return;
    end();
    start = touches[0];
    // If the touched element is replaced, its touch events no longer bubble up to the area.
    touched = target as HTMLElement;
    touched.addEventListener('touchmove', move, { passive: true });
    touched.addEventListener('touchend', end, { passive: true });
    touched.addEventListener('touchcancel', end, { passive: true });
  }
  area.addEventListener('touchstart', begin, { passive: true });
}
