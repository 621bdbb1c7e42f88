import { post } from './post';

const INTERVAL_MS = 100;

/** Reports an element's height whenever it has changed: at once, then at most every 100 ms. */
export function reportHeight(element: HTMLElement) {
  let height = -1;
  let reported = -1;
  let waiting = false;

  function report() {
    if (waiting || height === reported) return;
    reported = height;
    post({ type: 'height', height });
    waiting = true;
    setTimeout(() => {
      waiting = false;
      report();
    }, INTERVAL_MS);
  }

  new ResizeObserver(([entry]) => {
    height = Math.ceil(entry!.contentRect.height);
    report();
  }).observe(element);
}
