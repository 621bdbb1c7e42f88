/**
 * What a reader's taps make of one entry's star. Each tap counts at once; its request waits for the
 * one before, so that the server ends with what the reader chose last.
 */
export class StarTaps {
  private confirmed: boolean;
  private newest = 0;
  private line: Promise<void> = Promise.resolve();

  constructor(public isFavorited: boolean) {
    this.confirmed = isFavorited;
  }

  /**
   * Turns the star over and sends the change, given the state before it. Fails only for the newest
   * tap: then the star is back at what the server last confirmed.
   */
  async toggle(send: (wasFavorited: boolean) => Promise<unknown>): Promise<void> {
    const before = this.isFavorited;
    this.isFavorited = !before;
    const tap = ++this.newest;
    const request = this.line.then(() => send(before));
    this.line = request.then(
      () => void (this.confirmed = !before),
      () => {},
    );
    try {
      await request;
    } catch (error) {
      if (tap !== this.newest) return;
      this.isFavorited = this.confirmed;
      throw error;
    }
  }
}
