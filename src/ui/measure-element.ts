type MeasureCallback = (x: number, y: number, width: number, height: number) => void;

type Measurable = {
  measureInWindow?: (callback: MeasureCallback) => void;
  getBoundingClientRect?: () => { left: number; top: number; width: number; height: number };
};

/** Calls `callback` with an element's position and size in the window. Ignores `null`. */
export function measureElement(element: Measurable | null | undefined, callback: MeasureCallback) {
  if (element?.measureInWindow) {
    element.measureInWindow(callback);
  } else if (element?.getBoundingClientRect) {
    const { left, top, width, height } = element.getBoundingClientRect();
    callback(left, top, width, height);
  }
}
