import { post } from './post';

const INTERVAL_MS = 100;

/**
 * Posts the page's height, which is the bottom edge of the lowest of `elements`. Changes are posted
 * at once, but at most every 100 ms.
 */
export function reportHeight(elements: HTMLElement[]) {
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

  const observer = new ResizeObserver(() => {
    height = Math.ceil(
      Math.max(...elements.map((element) => element.getBoundingClientRect().bottom)),
    );
    report();
  });
  elements.forEach((element) => observer.observe(element));
}
