/**
 * What the reader makes of one entry's star. Each change counts at once; its request waits for the
 * one before, so that the server ends with what the reader chose last.
 */
export class StarChanges {
  /** How many requests have not been answered yet. */
  waiting = 0;
  private confirmed: boolean;
  private newest = 0;
  private line: Promise<void> = Promise.resolve();

  constructor(public isFavorited: boolean) {
    this.confirmed = isFavorited;
  }

  /**
   * Sends what the star is to be. Fails only for the newest change: then the star is back at what
   * the server last confirmed.
   */
  async change(isFavorited: boolean, send: () => Promise<unknown>): Promise<void> {
    this.isFavorited = isFavorited;
    const change = ++this.newest;
    this.waiting += 1;
    const request = this.line.then(send);
    this.line = request.then(
      () => void (this.confirmed = isFavorited),
      () => {},
    );
    try {
      await request;
    } catch (error) {
      if (change !== this.newest) return;
      this.isFavorited = this.confirmed;
      throw error;
    } finally {
      this.waiting -= 1;
    }
  }
}
