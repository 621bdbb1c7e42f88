/** So far the reader must scroll one way before the header follows. */
const SCROLL_THRESHOLD = 10;
/** In points per millisecond; a faster flick back brings the header from anywhere. */
const FLICK = 1;

/**
 * Decides when the header above the feeds goes and comes: away while the reader scrolls down, back
 * at a flick upwards or near the top. All feeds move the same header.
 */
export class HeaderMotion {
  isVisible = true;
  private last = 0;
  /** The way in one direction since the drag began. */
  private way = 0;
  /** The feed also scrolls by itself, to its top or to where the reader was. */
  private isDriven = false;

  constructor(
    readonly height: number,
    private readonly move: (isVisible: boolean) => void,
  ) {}

  beginDrag(offset: number): void {
    this.last = offset;
    this.way = 0;
    this.isDriven = true;
  }

  scroll(offset: number): void {
    const step = offset - this.last;
    this.last = offset;
    if (!this.isDriven || Math.abs(step) < 1) return;
    if (this.way * step < 0) this.way = 0;
    this.way += step;
  }

  endDrag(offset: number, speed: number): void {
    if (this.hideAt(offset) || this.way >= -SCROLL_THRESHOLD) return;
    if (Math.abs(speed) > FLICK || offset <= this.height) this.show();
  }

  momentumEnd(offset: number): void {
    if (!this.hideAt(offset) && offset <= this.height) this.show();
  }

  show(): void {
    this.way = 0;
    this.isDriven = false;
    if (!this.isVisible) this.set(true);
  }

  private hideAt(offset: number): boolean {
    const hides = this.way > SCROLL_THRESHOLD && offset > this.height;
    if (hides && this.isVisible) this.set(false);
    return hides;
  }

  private set(isVisible: boolean): void {
    this.isVisible = isVisible;
    this.move(isVisible);
  }
}
