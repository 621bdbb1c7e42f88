const CREEP_TICK_MS = 500;
const MIN_STEP = 0.15;
const DEFAULT_MINUTES = 2;

/** Rounded percentage, at least 4, so that the bar is never empty. */
export const progressPct = (progress = 0): number =>
  Math.min(100, Math.max(4, Math.round(progress)));

/** The next displayed value on the way to the server's progress. It never decreases. */
export function creepStep(shown: number, reported?: number): number {
  const target = progressPct(reported);
  if (target <= shown) return shown;
  return Math.min(target, shown + Math.max((target - shown) / 6, MIN_STEP));
}

export const progressHint = (minutes = 0): string =>
  `正在整理简报，预计${minutes > 0 ? minutes : DEFAULT_MINUTES}分钟，完成后再来查看吧`;

/** Progress of a brief, as one component received it from the server. */
export interface ProgressReport {
  briefId: string;
  progress?: number;
}

/**
 * The displayed progress of the brief that is being generated, shared by all components that show
 * it. The server's progress jumps every few seconds; this class animates towards it in small steps.
 */
export class CreepingProgress {
  private shown = 0;
  private briefId = '';
  private hasProgress = false;
  private target?: number;
  private activeCount = 0;
  private ticker?: ReturnType<typeof setInterval>;
  private readonly listeners = new Set<() => void>();

  /** If the last `report` was for another brief, returns the value that `report` would set. */
  shownFor({ briefId, progress }: ProgressReport): number {
    return briefId === this.briefId ? this.shown : progressPct(progress);
  }

  readonly subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  };

  /** Runs the animation until every returned function has been called. */
  readonly start = () => {
    this.activeCount += 1;
    this.ticker ??= setInterval(() => this.show(creepStep(this.shown, this.target)), CREEP_TICK_MS);
    return () => {
      this.activeCount -= 1;
      if (this.activeCount > 0) return;
      clearInterval(this.ticker);
      this.ticker = undefined;
    };
  };

  report({ briefId, progress }: ProgressReport): void {
    this.target = progress;
    const isReported = progress !== undefined;
    if (briefId !== this.briefId) {
      this.briefId = briefId;
      this.hasProgress = isReported;
      this.show(progressPct(progress));
    } else if (isReported && !this.hasProgress) {
      this.hasProgress = true;
      this.show(Math.max(this.shown, progressPct(progress)));
    }
  }

  private show(value: number): void {
    if (value === this.shown) return;
    this.shown = value;
    this.listeners.forEach((listener) => listener());
  }
}
