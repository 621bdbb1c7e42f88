export interface ScrollMetrics {
  y: number;
  contentHeight: number;
  viewportHeight: number;
}

const REPORT_INTERVAL_MS = 300;

/**
 * Reading progress in percent, without the trailing part (recommendations). Undefined if the
 * content before that part fits into the viewport.
 */
export function readPercentage(metrics: ScrollMetrics, trailingHeight: number): number | undefined {
  const scrollableHeight = metrics.contentHeight - trailingHeight - metrics.viewportHeight;
  return scrollableHeight > 0 ? Math.min(100, (metrics.y / scrollableHeight) * 100) : undefined;
}

/** `schedule` calls `handle` at most once per interval, but always for the last scroll event. */
export function createScrollThrottle(handle: (metrics: ScrollMetrics) => void) {
  let handledAt = 0;
  let pending: ReturnType<typeof setTimeout> | undefined;

  function run(metrics: ScrollMetrics) {
    handledAt = Date.now();
    handle(metrics);
  }

  return {
    schedule(metrics: ScrollMetrics) {
      clearTimeout(pending);
      const wait = handledAt + REPORT_INTERVAL_MS - Date.now();
      if (wait <= 0) run(metrics);
      else pending = setTimeout(() => run(metrics), wait);
    },
    cancel: () => clearTimeout(pending),
  };
}
