import { createAccountQueue } from '@/services/http/account-work';

/**
 * The favourite state of one entry. Changes are optimistic. Their requests are sent one after
 * another, so that the server ends up with the user's last choice.
 */
export class StarChanges {
  /** Number of requests without a response. */
  waiting = 0;
  /** The optimistic state. Only valid after the first `change` or `save`. */
  isFavorited = false;
  private confirmed: boolean | undefined;
  private newest = 0;
  private readonly enqueue = createAccountQueue();

  /**
   * Changes the state optimistically. Rejects only if the newest change fails, after rolling back
   * to the last state that the server has confirmed.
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

  /** For other requests that make the entry a favourite, such as adding tags. Not optimistic. */
  async save(send: () => Promise<unknown>): Promise<void> {
    const { newest } = this;
    await this.request(true, send);
    if (newest === this.newest) this.isFavorited = true;
  }

  private async request(isFavorited: boolean, send: () => Promise<unknown>): Promise<void> {
    this.waiting += 1;
    try {
      await this.enqueue(send);
      this.confirmed = isFavorited;
    } finally {
      this.waiting -= 1;
    }
  }
}
