import { createAccountTurns } from '@/services/http/account-work';

/**
 * What the reader makes of one entry's star. Each change counts at once; its request waits for the
 * one before, so that the server ends with what the reader chose last.
 */
export class StarChanges {
  /** How many requests have not been answered yet. */
  waiting = 0;
  /** What the star is to be, from the first change or `save` on. */
  isFavorited = false;
  private confirmed: boolean | undefined;
  private newest = 0;
  private readonly inTurn = createAccountTurns();

  /**
   * Sends what the star is to be. Fails only for the newest change: then the star is back at what
   * the server last confirmed.
   */
  async change(isFavorited: boolean, send: () => Promise<unknown>): Promise<void> {
    this.confirmed ??= !isFavorited;
    this.isFavorited = isFavorited;
    const change = ++this.newest;
    try {
      await this.request(isFavorited, send);
    } catch (error) {
      if (change !== this.newest) return;
      this.isFavorited = this.confirmed;
      throw error;
    }
  }

  /** Sends what saves the entry on the way, as new tags do. It counts once the server has it. */
  async save(send: () => Promise<unknown>): Promise<void> {
    const { newest } = this;
    await this.request(true, send);
    if (newest === this.newest) this.isFavorited = true;
  }

  private async request(isFavorited: boolean, send: () => Promise<unknown>): Promise<void> {
    this.waiting += 1;
    try {
      await this.inTurn(send);
      this.confirmed = isFavorited;
    } finally {
      this.waiting -= 1;
    }
  }
}
