/** A pull refreshes the list if its `distance` is longer than this at the release, in pixels. */
export const REFRESH_DISTANCE = 80;
/** `distance` grows half as fast as the finger or wheel moves. */
const PULL_RATIO = 0.5;
/** Movements shorter than this count as a tap, in pixels. */
const SLOP = 8;
/** A wheel movement has ended after this time without an event, in milliseconds. */
export const WHEEL_IDLE_TIME = 250;

/** Measures how far a list is pulled past its top, in browsers. */
export class PullGesture {
  distance = 0;
  private startPoint: { x: number; y: number } | null = null;
  private isPulling = false;
  private wheel = { time: -Infinity, pulls: false, travel: 0 };

  start(x: number, y: number): void {
    this.startPoint = { x, y };
    this.isPulling = false;
    this.distance = 0;
  }

  /** Returns whether the movement is a pull, and not a scroll or horizontal swipe. */
  move(x: number, y: number, isAtTop: boolean): boolean {
    if (!this.startPoint) return false;
    if (!isAtTop && !this.isPulling) {
      // The list isn't at its top yet. Measure the pull from the point where it gets there.
      this.startPoint = { x, y };
      return false;
    }
    const [right, down] = [x - this.startPoint.x, y - this.startPoint.y];
    if (!this.isPulling) {
      if (Math.abs(right) > SLOP && Math.abs(right) > Math.abs(down)) this.startPoint = null;
      if (!this.startPoint || down < SLOP) return false;
      this.isPulling = true;
    }
    this.distance = Math.max(0, down - SLOP) * PULL_RATIO;
    return true;
  }

  /**
   * Like `move`, but for the wheel. Ignores a wheel movement that began before the list was at its
   * top, so that momentum can't start a pull.
   */
  turnWheel(deltaY: number, isAtTop: boolean, time: number): boolean {
    const { wheel } = this;
    if (time - wheel.time > WHEEL_IDLE_TIME) {
      wheel.pulls = isAtTop;
      wheel.travel = 0;
    }
    wheel.time = time;
    if (!isAtTop) wheel.pulls = false;
    if (!wheel.pulls) return false;
    wheel.travel = Math.max(0, wheel.travel - deltaY);
    this.distance = wheel.travel * PULL_RATIO;
    return wheel.travel > 0;
  }

  /** Ends the pull. Returns whether it was long enough to refresh. */
  release(): boolean {
    const isLongEnough = this.distance > REFRESH_DISTANCE;
    this.startPoint = null;
    this.isPulling = false;
    this.distance = 0;
    this.wheel.travel = 0;
    return isLongEnough;
  }
}
