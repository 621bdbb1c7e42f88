/** Minimum distance in one direction before the header reacts, in points. */
const SCROLL_THRESHOLD = 10;
/** Above this speed, scrolling up shows the header at any position; in points per millisecond. */
const FLICK_SPEED = 1;

/**
 * Decides when the header above the feeds is visible: it hides after the user has scrolled down,
 * and returns after a fast scroll up or near the top. All feeds share one header.
 */
export class HeaderMotion {
  isVisible = true;
  private lastOffset = 0;
  /** Distance scrolled in the current direction since the drag began. */
  private scrollDelta = 0;
  /** Whether the user started the scrolling. Programmatic scrolling must not hide the header. */
  private isUserScroll = false;

  constructor(
    readonly height: number,
    private readonly onVisibleChange: (isVisible: boolean) => void,
  ) {}

  beginDrag(offset: number): void {
    this.lastOffset = offset;
    this.scrollDelta = 0;
    this.isUserScroll = true;
  }

  scroll(offset: number): void {
    const step = offset - this.lastOffset;
    this.lastOffset = offset;
    if (!this.isUserScroll || Math.abs(step) < 1) return;
    if (this.scrollDelta * step < 0) this.scrollDelta = 0;
    this.scrollDelta += step;
  }

  endDrag(offset: number, speed: number): void {
    // Without smooth scrolling, a wheel reaches the top in one step, which counts as no distance.
    if (offset <= 0 && !this.isVisible) return this.show();
    if (this.hideAt(offset) || this.scrollDelta >= -SCROLL_THRESHOLD) return;
    if (Math.abs(speed) > FLICK_SPEED || offset <= this.height) this.show();
  }

  momentumEnd(offset: number): void {
    if (!this.hideAt(offset) && offset <= this.height) this.show();
  }

  show(): void {
    this.scrollDelta = 0;
    this.isUserScroll = false;
    if (!this.isVisible) this.setVisible(true);
  }

  private hideAt(offset: number): boolean {
    const hides = this.scrollDelta > SCROLL_THRESHOLD && offset > this.height;
    if (hides && this.isVisible) this.setVisible(false);
    return hides;
  }

  private setVisible(isVisible: boolean): void {
    this.isVisible = isVisible;
    this.onVisibleChange(isVisible);
  }
}
