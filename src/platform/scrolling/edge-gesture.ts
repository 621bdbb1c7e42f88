import { type EdgeDrag, type Edges, NO_EDGES, pastEdge } from './edge-drag';
import { swallowClick } from './mouse-drag';

/** Movements shorter than this count as a tap, in pixels. */
const SLOP = 8;
/** The release speed is measured over this time, in milliseconds. */
const VELOCITY_WINDOW = 100;
/**
 * A drag by wheel is released after this time without an event, in milliseconds. Long enough for
 * single steps of a mouse wheel to add up.
 */
const WHEEL_RELEASE_TIME = 250;

interface Point {
  x: number;
  y: number;
  time: number;
}

/** Recognizes drags past a list's edge in browsers, by touch, mouse or wheel. */
export class EdgeGesture {
  distance = 0;
  private edges = NO_EDGES;
  private path: Point[] = [];
  private isPastEdge = false;
  private wheelTime = -Infinity;

  start(point: Point, edges: Edges): void {
    this.path = [point];
    this.edges = edges;
    this.isPastEdge = false;
    this.distance = 0;
  }

  /**
   * Returns whether the movement is a drag past the edge, and not a scroll, tap or horizontal
   * swipe. With the current `edges`, a scroll becomes a drag when it reaches one of them.
   */
  move(point: Point, edges?: Edges): boolean {
    const [startPoint] = this.path;
    if (!startPoint) return false;
    const [right, down] = [point.x - startPoint.x, point.y - startPoint.y];
    if (!this.isPastEdge) {
      if (Math.max(Math.abs(right), Math.abs(down)) < SLOP) return false;
      if (edges) this.edges = edges;
      const isVertical = Math.abs(down) > Math.abs(right);
      this.isPastEdge = isVertical && pastEdge(down, this.edges) !== 0;
      if (!this.isPastEdge) {
        this.path = edges && isVertical ? [point] : [];
        return false;
      }
    }
    this.path.push(point);
    this.distance = pastEdge(down, this.edges);
    return true;
  }

  /**
   * Like `move`, but for the wheel. Ignores a wheel movement that has scrolled the list, so that
   * momentum can't start a drag.
   */
  turnWheel(deltaY: number, time: number, edges: Edges): boolean {
    if (time - this.wheelTime >= WHEEL_RELEASE_TIME) this.start({ x: 0, y: 0, time }, edges);
    this.wheelTime = time;
    const before = this.distance;
    this.distance = pastEdge(before - deltaY, this.edges);
    const isDrag = before !== 0 || this.distance !== 0;
    if (!isDrag && deltaY !== 0) this.edges = NO_EDGES;
    return isDrag;
  }

  /** Ends the drag and returns its speed in points per second, downwards positive. */
  release(time: number): number {
    const last = this.path.at(-1);
    const recent = this.path.find((point) => time - point.time <= VELOCITY_WINDOW);
    this.path = [];
    this.distance = 0;
    if (!last || !recent || last === recent) return 0;
    return (1000 * (last.y - recent.y)) / Math.max(last.time - recent.time, 1);
  }
}

/**
 * Reports drags past the edges of a scroller, by touch, mouse or wheel. With `joinsScroll`, a scroll
 * that reaches an edge goes on as a drag. Returns a cleanup function.
 */
export function watchEdgeDrags(
  scroller: HTMLElement,
  getEdges: () => Edges,
  drag: EdgeDrag,
  joinsScroll = false,
): () => void {
  const gesture = new EdgeGesture();
  const listeners = new AbortController();
  const { signal } = listeners;
  let mouseListeners = new AbortController();
  let wheelTimer: ReturnType<typeof setTimeout> | undefined;
  let isDragged = false;

  const pointOf = ({ clientX, clientY }: Touch | PointerEvent, time: number) => ({
    x: clientX,
    y: clientY,
    time,
  });

  function move(event: Event, finger: Touch | PointerEvent) {
    const point = pointOf(finger, event.timeStamp);
    if (gesture.move(point, joinsScroll ? getEdges() : undefined)) handleDrag(event);
  }

  function handleDrag(event: Event) {
    if (event.cancelable) event.preventDefault();
    if (!isDragged) {
      isDragged = true;
      // react-native-web cancels the press under the finger when it gets a "scroll" event.
      scroller.dispatchEvent(new Event('scroll'));
      drag.onStart();
    }
    drag.onMove(gesture.distance);
  }

  function end(time: number, isReleased = true) {
    const { distance } = gesture;
    const speed = gesture.release(time);
    if (isDragged) drag.onEnd(distance, isReleased ? speed : 0);
    isDragged = false;
  }

  function pressMouse(down: PointerEvent) {
    if (down.pointerType !== 'mouse' || down.button !== 0) return;
    mouseListeners.abort();
    mouseListeners = new AbortController();
    gesture.start(pointOf(down, down.timeStamp), getEdges());
    const release = (event: PointerEvent) => {
      mouseListeners.abort();
      if (isDragged) swallowClick(scroller);
      end(event.timeStamp, event.type === 'pointerup');
    };
    const whilePressed = { signal: mouseListeners.signal };
    window.addEventListener('pointermove', (event) => move(event, event), whilePressed);
    window.addEventListener('pointerup', release, whilePressed);
    window.addEventListener('pointercancel', release, whilePressed);
  }

  const listen = <Type extends keyof HTMLElementEventMap>(
    type: Type,
    listener: (event: HTMLElementEventMap[Type]) => void,
  ) => scroller.addEventListener(type, listener, { signal, passive: false });

  const endTouch = ({ timeStamp }: Event) => end(timeStamp);
  listen('touchstart', ({ touches: [finger], timeStamp }) => {
    if (!finger || isDragged) return;
    gesture.start(pointOf(finger, timeStamp), getEdges());
    // If the touched element is removed during the touch, it still gets this event, but the
    // scroller doesn't.
    finger.target.addEventListener('touchend', endTouch, { once: true, signal });
  });
  listen('touchmove', (event) => {
    const [finger] = event.touches;
    if (finger) move(event, finger);
  });
  listen('touchend', endTouch);
  listen('touchcancel', ({ timeStamp }) => end(timeStamp, false));
  listen('pointerdown', pressMouse);
  listen('wheel', (event) => {
    // With the Ctrl key, the wheel zooms, as does a pinch on a touchpad.
    if (event.ctrlKey || !gesture.turnWheel(event.deltaY, event.timeStamp, getEdges())) return;
    handleDrag(event);
    clearTimeout(wheelTimer);
    wheelTimer = setTimeout(() => end(Infinity), WHEEL_RELEASE_TIME);
  });
  // Otherwise the browser would reload the page (pull to refresh) or start to drag an image.
  scroller.style.overscrollBehaviorY = 'contain';
  listen('dragstart', (event) => event.preventDefault());

  return () => {
    listeners.abort();
    mouseListeners.abort();
    clearTimeout(wheelTimer);
  };
}
