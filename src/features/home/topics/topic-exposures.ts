/** Rows by topic id, relative to the top of the list. */
export type RowLayouts = ReadonlyMap<string, { top: number; height: number }>;

export interface Exposure {
  id: string;
  /** Time from the first view to the report, in milliseconds. */
  duration: number;
}

const BATCH_SIZE = 5;

/** Collects which rows the user has seen. Each is reported once, even if the list changes. */
export class TopicExposures {
  private readonly seen = new Set<string>();
  private pending = new Map<string, number>();

  /** Records the rows that are visible between `from` and `to`. Returns a batch once it is full. */
  update(rows: RowLayouts, from: number, to: number, now: number): Exposure[] {
    for (const [id, { top, height }] of rows) {
      const isVisible = height > 0 && top + height > from && top < to;
      if (!isVisible || this.seen.has(id)) continue;
      this.seen.add(id);
      this.pending.set(id, now);
    }
    return this.pending.size < BATCH_SIZE ? [] : this.flush(now);
  }

  /** Call this when the account changes: the next user hasn't seen anything yet. */
  forget(): void {
    this.seen.clear();
    this.pending.clear();
  }

  /** Returns the exposures that are waiting for a full batch. */
  flush(now: number): Exposure[] {
    const exposures = [...this.pending].map(([id, since]) => ({ id, duration: now - since }));
    this.pending = new Map();
    return exposures;
  }
}
