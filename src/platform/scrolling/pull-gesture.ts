/** A list that is let go after a longer pull refreshes. */
export const PULL_TO_REFRESH = 80;
/** The list follows the finger, or the wheel, half the way. */
const FOLLOW = 0.5;
/** Less is a tap with an unsteady hand. */
const SLOP = 8;
/** The wheel has been let go when it has been still for so long, in milliseconds. */
export const WHEEL_REST = 250;

/** Tells how far a list has been pulled past its top. */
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

  /** True while the movement is a pull and no scrolling or turning of pages. */
  move(x: number, y: number, isAtTop: boolean): boolean {
    if (!this.from) return false;
    if (!isAtTop && !this.isPulling) {
      // The pull begins where the list reaches its top under the finger.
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

  /** As `move`. The momentum of a list that was scrolled to its top doesn't pull it. */
  turnWheel(deltaY: number, isAtTop: boolean, time: number): boolean {
    const { wheel } = this;
    if (time - wheel.time > WHEEL_REST) {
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

  /** Ends the pull; true if it was long enough. */
  release(): boolean {
    const isLongEnough = this.distance > PULL_TO_REFRESH;
    this.from = null;
    this.isPulling = false;
    this.distance = 0;
    this.wheel.travel = 0;
    return isLongEnough;
  }
}
