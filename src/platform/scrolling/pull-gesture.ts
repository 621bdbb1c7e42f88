/** A pull refreshes the list if its `distance` is longer than this at the release, in pixels. */
export const PULL_TO_REFRESH = 80;
/** `distance` grows half as fast as the finger or wheel moves. */
const FOLLOW = 0.5;
/** Movements shorter than this count as a tap, in pixels. */
const SLOP = 8;
/** A wheel movement has ended after this time without an event, in milliseconds. */
export const WHEEL_IDLE_TIME = 250;

/** Measures how far a list is pulled past its top, in browsers. */
export class PullGesture {
  distance = 0;
  private from: { x: number; y: number } | null = null;
  private isPulling = false;
  private wheel = { time: -Infinity, pulls: false, travel: 0 };

  start(x: number, y: number): void {
    this.from = { x, y };
    this.isPulling = false;
    this.distance = 0;
  }

  /** Returns whether the movement is a pull, and not a scroll or horizontal swipe. */
  move(x: number, y: number, isAtTop: boolean): boolean {
    if (!this.from) return false;
    if (!isAtTop && !this.isPulling) {
      // The list isn't at its top yet. Measure the pull from the point where it gets there.
      this.from = { x, y };
      return false;
    }
    const [right, down] = [x - this.from.x, y - this.from.y];
    if (!this.isPulling) {
      if (Math.abs(right) > SLOP && Math.abs(right) > Math.abs(down)) this.from = null;
      if (!this.from || down < SLOP) return false;
      this.isPulling = true;
    }
    this.distance = Math.max(0, down - SLOP) * FOLLOW;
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
    this.distance = wheel.travel * FOLLOW;
    return wheel.travel > 0;
  }

  /** Ends the pull. Returns whether it was long enough to refresh. */
  release(): boolean {
    const isLongEnough = this.distance > PULL_TO_REFRESH;
    this.from = null;
    this.isPulling = false;
    this.distance = 0;
    this.wheel.travel = 0;
    return isLongEnough;
  }
}
