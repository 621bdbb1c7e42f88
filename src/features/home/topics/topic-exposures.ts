/** A list's rows by their identity, in the list's own coordinates. */
export type RowPlaces = ReadonlyMap<string, { top: number; height: number }>;

export interface Exposure {
  id: string;
  /** From the first look to the report, in milliseconds. */
  duration: number;
}

const BATCH = 5;

/**
 * Collects which rows one reader has seen. Each is reported once, however often the list changes.
 */
export class TopicExposures {
  private readonly seen = new Set<string>();
  private pending = new Map<string, number>();

  /** Takes in what shows between two heights of the list, and gives what is to be reported now. */
  look(rows: RowPlaces, from: number, to: number, now: number): Exposure[] {
    for (const [id, { top, height }] of rows) {
      const isVisible = height > 0 && top + height > from && top < to;
      if (!isVisible || this.seen.has(id)) continue;
      this.seen.add(id);
      this.pending.set(id, now);
    }
    return this.pending.size < BATCH ? [] : this.flush(now);
  }

  /** Another reader has seen nothing yet. */
  forget(): void {
    this.seen.clear();
    this.pending.clear();
  }

  /** Gives what has waited for a full batch. */
  flush(now: number): Exposure[] {
    const exposures = [...this.pending].map(([id, since]) => ({ id, duration: now - since }));
    this.pending = new Map();
    return exposures;
  }
}
