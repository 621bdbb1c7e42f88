import type { GuideRect } from './guide-geometry';
import { buildGuideStepProps, type GuideStep } from './guide-steps';
import { hasShownGuideStep, markGuideStepShown } from './guide-storage';

const ATTEMPT_INTERVAL = 100;
/** How many times the guide checks for a target that hasn't been laid out yet. Then it gives up. */
const MAX_ATTEMPTS = 30;

export interface ShownStep {
  step: GuideStep;
  rect: GuideRect;
  /** Call it when the user taps: marks the step as seen and continues with the next one. */
  complete: () => Promise<void>;
}

export interface GuideRunOptions {
  guideName: string;
  steps: readonly GuideStep[];
  skipShownCheck: boolean;
  getTargetRect: (id: string) => GuideRect | null;
  show: (shown: ShownStep | null) => void;
  capture: (event: string, properties: Record<string, unknown>) => void;
  onStepComplete: (id: string) => void;
  onClose: () => void;
}

/**
 * One run of a guide: shows its steps one after another. With `skipShownCheck`, this includes steps
 * that the user has already seen.
 */
export class GuideRun {
  private pending: readonly GuideStep[] = [];
  private timer?: ReturnType<typeof setTimeout>;
  private stopped = false;

  constructor(private readonly options: GuideRunOptions) {}

  async start(): Promise<void> {
    const { steps, skipShownCheck } = this.options;
    const seen = skipShownCheck
      ? []
      : await Promise.all(steps.map(({ id }) => hasShownGuideStep(id)));
    if (this.stopped) return;
    this.pending = steps.filter((_, index) => !seen[index]);
    this.present(0);
  }

  stop(): void {
    this.stopped = true;
    clearTimeout(this.timer);
    this.options.show(null);
  }

  private present(index: number, attempt = 1): void {
    const step = this.pending[index];
    if (!step || attempt > MAX_ATTEMPTS) return;
    this.timer = setTimeout(() => {
      const rect = this.options.getTargetRect(step.id);
      if (!rect) {
        this.present(index, attempt + 1);
        return;
      }
      let completed = false;
      const complete = async () => {
        if (completed) return;
        completed = true;
        await this.complete(index, step);
      };
      this.options.show({ step, rect, complete });
      this.report('feature_guide_step_viewed', step);
    }, ATTEMPT_INTERVAL);
  }

  private async complete(index: number, step: GuideStep): Promise<void> {
    const { guideName, steps, capture, show, onStepComplete, onClose } = this.options;
    await markGuideStepShown(step.id);
    this.report('feature_guide_step_completed', step);
    if (this.stopped) return;
    onStepComplete(step.id);
    if (index + 1 < this.pending.length) {
      show(null);
      this.present(index + 1);
      return;
    }
    capture('feature_guide_group_completed', {
      guide_name: guideName,
      step_total: steps.length,
      steps_shown: this.pending.length,
    });
    onClose();
  }

  private report(event: string, step: GuideStep): void {
    const { guideName, steps, capture } = this.options;
    capture(event, buildGuideStepProps(guideName, steps, step));
  }
}
