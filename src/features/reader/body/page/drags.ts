import { post } from './post';

/** A finger that has moved this far sideways drags. */
const DRAG_START_PX = 6;

/**
 * Tells the app when a finger drags the panes, or a gallery or table in them, sideways. The article
 * must not scroll meanwhile: a phone would take the finger away from the page.
 */
export function reportDrags(area: HTMLElement) {
  let start: Touch | undefined;
  let dragging = false;
  const setDragging = (active: boolean) => {
    if (active === dragging) return;
    dragging = active;
    post({ type: 'gallery_drag', active });
  };
  const end = () => {
    start = undefined;
    setDragging(false);
  };
  const passive = { passive: true };
  area.addEventListener('touchstart', ({ touches }) => (start = touches[0]), passive);
  area.addEventListener(
    'touchmove',
    ({ touches: [touch] }) => {
      if (!start || !touch) return;
      const across = Math.abs(touch.clientX - start.clientX);
      const along = Math.abs(touch.clientY - start.clientY);
      if (across > DRAG_START_PX && across > along) setDragging(true);
    },
    passive,
  );
  area.addEventListener('touchend', end, passive);
  area.addEventListener('touchcancel', end, passive);
}
