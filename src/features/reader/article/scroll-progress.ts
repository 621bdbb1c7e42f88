export interface ScrollPlace {
  y: number;
  contentHeight: number;
  viewportHeight: number;
}

const REPORT_INTERVAL_MS = 300;

/**
 * Reading progress in percent, without the trailing part (recommendations). Undefined if the
 * content fits into the viewport.
 */
export function readPercentage(place: ScrollPlace, trailingHeight: number): number | undefined {
  const hidden = place.contentHeight - trailingHeight - place.viewportHeight;
  return hidden > 0 ? Math.min(100, (place.y / hidden) * 100) : undefined;
}

/** Handles at most one scroll event per interval, and always the last one. */
export function createScrollThrottle(handle: (place: ScrollPlace) => void) {
  let handledAt = 0;
  let pending: ReturnType<typeof setTimeout> | undefined;

  function pass(place: ScrollPlace) {
    handledAt = Date.now();
    handle(place);
  }

  return {
    take(place: ScrollPlace) {
      clearTimeout(pending);
      const wait = handledAt + REPORT_INTERVAL_MS - Date.now();
      if (wait <= 0) pass(place);
      else pending = setTimeout(() => pass(place), wait);
    },
    cancel: () => clearTimeout(pending),
  };
}
