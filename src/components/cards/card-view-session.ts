/** How long a card was the current one, in milliseconds. */
export interface CardTiming {
  index: number;
  duration: number;
}

/** Measures how long each card of a stack is the current one. */
export class CardViewSession {
  private index: number | null = null;
  /** 0 while paused. */
  private enterTime = 0;

  /** Time since the current card appeared or `resume` was called. Null if nothing was measured. */
  settle(now: number): CardTiming | null {
    if (this.index === null || this.enterTime === 0) return null;
    const duration = now - this.enterTime;
    return duration > 0 ? { index: this.index, duration } : null;
  }

  switchTo(index: number, now: number): CardTiming | null {
    const timing = this.settle(now);
    this.index = index;
    this.enterTime = now;
    return timing;
  }

  pause(now: number): CardTiming | null {
    const timing = this.settle(now);
    this.enterTime = 0;
    return timing;
  }

  resume(now: number): void {
    if (this.index !== null && this.enterTime === 0) this.enterTime = now;
  }

  flush(now: number): CardTiming | null {
    const timing = this.pause(now);
    this.index = null;
    return timing;
  }
}
