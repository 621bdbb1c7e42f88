/** Scrolling has ended after this time without a scroll event, in milliseconds. */
export const SCROLL_IDLE_TIME = 100;

export interface ScrollPhaseCallbacks {
  beginDrag(): void;
  /** `speed` is the release speed in points per millisecond, positive towards the list's end. */
  endDrag(speed: number): void;
  momentumEnd(): void;
}

/**
 * Derives React Native's drag and momentum events from a browser's touch, wheel and scroll events.
 * A movement of the wheel counts as a drag that ends when the scrolling stops.
 */
export class ScrollPhases {
  private isTouched = false;
  private isWheeled = false;
  private isDragged = false;
  private isMoving = false;
  private speed = 0;
  private highestSpeed = 0;
  private last = { position: 0, time: 0 };
  private idleTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly callbacks: ScrollPhaseCallbacks) {}

  touch(): void {
    this.isTouched = true;
    this.isWheeled = false;
  }

  turnWheel(): void {
    if (!this.isTouched) this.isWheeled = true;
  }

  scroll(position: number, time: number): void {
    const { last } = this;
    if (position === last.position) return;
    if (!this.isMoving) this.highestSpeed = 0;
    else if (time > last.time) {
      this.speed = (position - last.position) / (time - last.time);
      if (Math.abs(this.speed) > Math.abs(this.highestSpeed)) this.highestSpeed = this.speed;
    }
    this.last = { position, time };
    this.isMoving = true;
    if (!this.isDragged && (this.isTouched || this.isWheeled)) {
      this.isDragged = true;
      this.callbacks.beginDrag();
    }
    this.restartIdleTimer();
  }

  release(time: number): void {
    this.isTouched = false;
    if (!this.isDragged) return;
    this.isDragged = false;
    const wasHeldStill = time - this.last.time > SCROLL_IDLE_TIME;
    this.callbacks.endDrag(wasHeldStill ? 0 : this.speed);
    if (this.isMoving) this.restartIdleTimer();
  }

  stop(): void {
    clearTimeout(this.idleTimer);
  }

  private restartIdleTimer(): void {
    clearTimeout(this.idleTimer);
    this.idleTimer = setTimeout(() => {
      this.isMoving = false;
      if (this.isTouched) return;
      // A wheel has no release, so report its highest speed.
      if (this.isDragged) this.callbacks.endDrag(this.highestSpeed);
      else this.callbacks.momentumEnd();
      this.isDragged = false;
      this.isWheeled = false;
    }, SCROLL_IDLE_TIME);
  }
}
