export type GuideDirection = 'up' | 'down' | 'left' | 'right';

export interface GuideStep {
  /** Also identifies the step's target view, and the stored mark that the step has been seen. */
  id: string;
  text: string;
  /** The side of the target that the tooltip is on. */
  direction?: GuideDirection | 'auto';
  /** Space between the target and the edge of its highlight. */
  highlightPadding?: number;
  /** Added to the highlight's size, half on each side. */
  highlightWidthOffset?: number;
  highlightHeightOffset?: number;
  /** Distance between the highlight and the dashed frame around it. */
  dashedOffset?: number;
  arrowOffsetX?: number;
  tooltipPaddingHorizontal?: number;
  tooltipPaddingVertical?: number;
}

export const SUBSCRIPTION_GUIDE_STEPS: readonly GuideStep[] = [
  {
    id: 'subscription_feed_style_switch',
    text: '三种视图，随你挑选',
    direction: 'down',
  },
  {
    id: 'home_tab_item',
    text: '跳转查看日报与专题',
    direction: 'up',
    highlightWidthOffset: -50,
    highlightHeightOffset: -10,
    arrowOffsetX: 22,
  },
];

export const HOME_GUIDE_STEPS: readonly GuideStep[] = [
  {
    id: 'home_daily_section',
    text: '根据你订阅的频道内容，每天生成专属日报',
    direction: 'down',
    highlightPadding: 0,
    arrowOffsetX: 20,
  },
  {
    id: 'home_more_content_button',
    text: '全新推荐模式上线啦，快点击去试试吧',
    direction: 'up',
    arrowOffsetX: 20,
  },
];

/** The properties of a step in analytics events. */
export function buildGuideStepProps(
  guideName: string,
  steps: readonly GuideStep[],
  step: GuideStep,
) {
  return {
    guide_name: guideName,
    step_id: step.id,
    step_index: steps.findIndex(({ id }) => id === step.id) + 1,
    step_total: steps.length,
  };
}
