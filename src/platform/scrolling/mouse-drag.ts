/** Movements shorter than this count as a click, in pixels. */
const DRAG_START = 6;
/** In pixels per millisecond. A faster release turns the page, however short the drag was. */
const FLICK_SPEED = 0.3;
/** A release has no speed if the mouse hasn't moved for this long, in milliseconds. */
const HOLD_TIME = 100;
/** A smooth scroll has ended after this time, in milliseconds. Safari's take at most 200. */
const LONGEST_SCROLL = 300;

/**
 * Lets a mouse drag a scroller with full-width, snapping pages, as a finger can. CSS snapping is
 * off from the start of a drag until the page has settled. Returns a cleanup function.
 */
export function dragWithMouse(scroller: HTMLElement): () => void {
  const listeners = new AbortController();
  let pressListeners = new AbortController();

  const isSnappingOff = () => scroller.style.scrollSnapType === 'none';

  function scrollToPage(page: number) {
    const left = page * scroller.clientWidth;
    const snap = () => {
      scroller.style.scrollSnapType = 'x mandatory';
    };
    if (Math.abs(scroller.scrollLeft - left) < 1) return snap();
    const { signal } = pressListeners;
    scroller.scrollTo({ left, behavior: 'smooth' });
    if ('onscrollend' in window) {
      scroller.addEventListener('scrollend', snap, { once: true, signal });
      return;
    }
    // Safari before version 26.2 has no `scrollend`.
    const timer = setTimeout(snap, LONGEST_SCROLL);
    signal.addEventListener('abort', () => clearTimeout(timer));
  }

  function startPress(down: PointerEvent) {
    if (down.pointerType !== 'mouse' || down.button !== 0) return;
    pressListeners.abort();
    pressListeners = new AbortController();
    const dragListeners = new AbortController();
    const signal = AbortSignal.any([dragListeners.signal, pressListeners.signal]);
    const startScrollLeft = scroller.scrollLeft;
    let last = down;
    let speed = 0;

    function move(event: PointerEvent) {
      const distance = event.clientX - down.clientX;
      if (!isSnappingOff()) {
        if (Math.abs(distance) < DRAG_START) return;
        if (Math.abs(event.clientY - down.clientY) > Math.abs(distance))
          return dragListeners.abort();
        scroller.style.scrollSnapType = 'none';
        scroller.style.userSelect = 'none';
      }
      speed = (event.clientX - last.clientX) / Math.max(1, event.timeStamp - last.timeStamp);
      last = event;
      scroller.scrollLeft = startScrollLeft - distance;
    }

    function release(up: PointerEvent) {
      dragListeners.abort();
      if (!isSnappingOff()) return;
      scroller.style.userSelect = '';
      swallowClick(scroller);
      const isFlick = Math.abs(speed) > FLICK_SPEED && up.timeStamp - last.timeStamp < HOLD_TIME;
      const position = scroller.scrollLeft / scroller.clientWidth;
      const page = !isFlick
        ? Math.round(position)
        : speed < 0
          ? Math.ceil(position)
          : Math.floor(position);
      scrollToPage(Math.min(page, scroller.childElementCount - 1));
    }

    window.addEventListener('pointermove', move, { signal });
    window.addEventListener('pointerup', release, { signal });
    window.addEventListener('pointercancel', release, { signal });
  }

  const { signal } = listeners;
  scroller.addEventListener('pointerdown', startPress, { signal });
  // Otherwise the browser would start to drag an image or a link.
  scroller.addEventListener('dragstart', (event) => event.preventDefault(), { signal });

  return () => {
    pressListeners.abort();
    listeners.abort();
  };
}

/** Suppresses the click that follows the release of a drag. */
export function swallowClick(element: HTMLElement): void {
  const swallow = (click: Event) => click.stopPropagation();
  element.addEventListener('click', swallow, { capture: true });
  setTimeout(() => element.removeEventListener('click', swallow, { capture: true }));
}
