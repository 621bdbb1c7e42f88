import { type Edges, NO_EDGES, pastEdge } from './edge-drag';

/** Less is a tap with an unsteady hand. */
const SLOP = 8;
/** The speed of a release is that of its last moments, in milliseconds. */
const MOMENT = 100;
/** The wheel has been let go when it has been still for so long, in milliseconds. */
export const WHEEL_REST = 150;

interface Point {
  x: number;
  y: number;
  time: number;
}

/** Tells in a browser which drags of a finger, a mouse or the wheel lead past a list's edge. */
export class EdgeGesture {
  distance = 0;
  private edges = NO_EDGES;
  private path: Point[] = [];
  private isOurs = false;
  private wheelTime = -Infinity;

  start(point: Point, edges: Edges): void {
    this.path = [point];
    this.edges = edges;
    this.isOurs = false;
    this.distance = 0;
  }

  /** True while the movement is no scrolling, no tap and no turning of a row. */
  move(point: Point): boolean {
    const [from] = this.path;
    if (!from) return false;
    const [right, down] = [point.x - from.x, point.y - from.y];
    if (!this.isOurs) {
      if (Math.max(Math.abs(right), Math.abs(down)) < SLOP) return false;
      this.isOurs = Math.abs(down) > Math.abs(right) && pastEdge(down, this.edges) !== 0;
      if (!this.isOurs) this.path = [];
    }
    if (!this.isOurs) return false;
    this.path.push(point);
    this.distance = pastEdge(down, this.edges);
    return true;
  }

  /** As `move`. The momentum that brought a list to its edge doesn't lead past it. */
  turnWheel(deltaY: number, time: number, edges: Edges): boolean {
    if (time - this.wheelTime > WHEEL_REST) this.start({ x: 0, y: 0, time }, edges);
    this.wheelTime = time;
    const before = this.distance;
    this.distance = pastEdge(before - deltaY, this.edges);
    return before !== 0 || this.distance !== 0;
  }

  /** Ends the movement and gives its speed downwards, in points per second. */
  release(time: number): number {
    const last = this.path.at(-1);
    const recent = this.path.find((point) => time - point.time <= MOMENT);
    this.path = [];
    if (!last || !recent || last === recent) return 0;
    return (1000 * (last.y - recent.y)) / Math.max(last.time - recent.time, 1);
  }
}
