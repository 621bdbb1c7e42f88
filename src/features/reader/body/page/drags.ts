/** A finger that has moved this far has chosen its way. */
const CHOICE_PX = 6;

/** Tells when a finger begins to drag something in the area sideways, and when that has ended. */
export function watchDrags(area: HTMLElement, onChange: (dragging: boolean) => void) {
  let start: Touch | undefined;
  let touched: HTMLElement | undefined;
  let dragging = false;

  function move({ touches: [touch] }: TouchEvent) {
    if (!start || !touch) return;
    const across = Math.abs(touch.clientX - start.clientX);
    const along = Math.abs(touch.clientY - start.clientY);
    if (Math.max(across, along) <= CHOICE_PX) return;
    // It holds for the whole touch: once the article scrolls, the page moves along with the finger.
    start = undefined;
    dragging = across > along;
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
    // What is touched may be replaced under the finger, and then the area hears no more of it.
    touched = target as HTMLElement;
    touched.addEventListener('touchmove', move, { passive: true });
    touched.addEventListener('touchend', end, { passive: true });
    touched.addEventListener('touchcancel', end, { passive: true });
  }
  area.addEventListener('touchstart', begin, { passive: true });
}
