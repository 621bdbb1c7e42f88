import { type Edges, NO_EDGES, pastEdge } from './edge-drag';

/** Movements shorter than this count as a tap, in pixels. */
const SLOP = 8;
/** The release speed is measured over this time, in milliseconds. */
const VELOCITY_WINDOW = 100;
/** A wheel movement has ended after this time without an event, in milliseconds. */
export const WHEEL_IDLE_TIME = 150;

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
   * Returns whether the movement is a drag past the edge, and not a scroll, tap
   * or horizontal swipe.
   */
  move(point: Point): boolean {
    const [startPoint] = this.path;
    if (!startPoint) return false;
    const [right, down] = [point.x - startPoint.x, point.y - startPoint.y];
    if (!this.isPastEdge) {
      if (Math.max(Math.abs(right), Math.abs(down)) < SLOP) return false;
      this.isPastEdge = Math.abs(down) > Math.abs(right) && pastEdge(down, this.edges) !== 0;
      if (!this.isPastEdge) this.path = [];
    }
    if (!this.isPastEdge) return false;
    this.path.push(point);
    this.distance = pastEdge(down, this.edges);
    return true;
  }

  /**
   * Like `move`, but for the wheel. Ignores a wheel movement that began before the list was at its
   * edge, so that momentum can't start a drag.
   */
  turnWheel(deltaY: number, time: number, edges: Edges): boolean {
    if (time - this.wheelTime > WHEEL_IDLE_TIME) this.start({ x: 0, y: 0, time }, edges);
    this.wheelTime = time;
    const before = this.distance;
    this.distance = pastEdge(before - deltaY, this.edges);
    return before !== 0 || this.distance !== 0;
  }

  /** Ends the drag and returns its speed in points per second, downwards positive. */
  release(time: number): number {
    const last = this.path.at(-1);
    const recent = this.path.find((point) => time - point.time <= VELOCITY_WINDOW);
    this.path = [];
    if (!last || !recent || last === recent) return 0;
    return (1000 * (last.y - recent.y)) / Math.max(last.time - recent.time, 1);
  }
}
