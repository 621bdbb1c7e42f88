import { StatusBar } from 'expo-status-bar';
import { useEffect, useEffectEvent, useState } from 'react';
import { Modal, Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';

import { useAnalytics } from '@/shell/analytics/analytics';
import { FontWeights } from '@/ui/colors';
import { DoubleTapGuard, useBlockSecondTapOnClose } from '@/ui/DoubleTapGuard';
import { useColors } from '@/ui/theme';

import {
  calculateTooltipPosition,
  getArrowStyle,
  getHighlightRect,
  growRect,
  GUIDE_STYLES,
  type GuideRect,
  resolveDirection,
  roundedRectPath,
  TOOLTIP_MARGIN,
} from './guide-geometry';
import { GuideRun, type ShownStep } from './guide-run';
import type { GuideStep } from './guide-steps';
import { setGuideOverlayVisible } from './guide-visibility';

type FeatureGuideOverlayProps = {
  visible: boolean;
  guideName: string;
  /** Pass the same array on every render: a new one restarts the guide. */
  steps: readonly GuideStep[];
  getTargetRect: (id: string) => GuideRect | null;
  /** Called after the last step. */
  onClose: () => void;
  onStepComplete?: (id: string) => void;
  /** Also shows steps that the user has already seen. */
  skipShownCheck?: boolean;
};

/** Dims the screen except for one control at a time, and explains that control in a tooltip. */
export function FeatureGuideOverlay({
  visible,
  guideName,
  steps,
  getTargetRect,
  onClose,
  onStepComplete,
  skipShownCheck = false,
}: FeatureGuideOverlayProps) {
  const analytics = useAnalytics();
  const [shown, setShown] = useState<ShownStep | null>(null);
  useReportVisibility(shown !== null);
  useBlockSecondTapOnClose(shown !== null);

  const capture = useEffectEvent(analytics.capture);
  const findTarget = useEffectEvent(getTargetRect);
  const finishStep = useEffectEvent((id: string) => onStepComplete?.(id));
  const close = useEffectEvent(onClose);

  useEffect(() => {
    if (!visible) return;
    const run = new GuideRun({
      guideName,
      steps,
      skipShownCheck,
      getTargetRect: (id) => findTarget(id),
      show: setShown,
      capture: (event, properties) => capture(event, properties),
      onStepComplete: (id) => finishStep(id),
      onClose: () => close(),
    });
    void run.start();
    return () => run.stop();
  }, [visible, guideName, steps, skipShownCheck]);

  if (!shown) return null;
  return (
    <Modal
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={shown.complete}
    >
      <StatusBar style="light" />
      <Pressable
        style={styles.screen}
        accessibilityRole="button"
        accessibilityLabel={shown.step.text}
        onPress={shown.complete}
      >
        <Spotlight step={shown.step} target={shown.rect} />
        <Tooltip key={shown.step.id} step={shown.step} target={shown.rect} />
      </Pressable>
      <DoubleTapGuard />
    </Modal>
  );
}

let overlays = 0;
const nextOverlayKey = () => `guide-overlay-${++overlays}`;

function useReportVisibility(visible: boolean) {
  const [key] = useState(nextOverlayKey);
  useEffect(() => {
    if (!visible) return;
    setGuideOverlayVisible(key, true);
    return () => setGuideOverlayVisible(key, false);
  }, [key, visible]);
}

type StepPartProps = { step: GuideStep; target: GuideRect };

/** Larger than any screen, in points. */
const FAR = 10_000;

function Spotlight({ step, target }: StepPartProps) {
  const highlight = getHighlightRect(target, step);
  const frame = growRect(highlight, step.dashedOffset ?? 8);
  return (
    <Svg width="100%" height="100%" pointerEvents="none">
      <Path
        d={`M0 0H${FAR}V${FAR}H0Z${roundedRectPath(highlight, GUIDE_STYLES.highlightBorderRadius)}`}
        fill="#000"
        fillOpacity={GUIDE_STYLES.overlayOpacity}
        fillRule="evenodd"
      />
      <Rect
        {...frame}
        rx={GUIDE_STYLES.dashedBorderRadius}
        fill="none"
        stroke="#fff"
        strokeWidth={GUIDE_STYLES.dashWidth}
        strokeDasharray={[GUIDE_STYLES.dashLength, GUIDE_STYLES.dashGap]}
      />
    </Svg>
  );
}

function Tooltip({ step, target }: StepPartProps) {
  const { brand_color_5: color } = useColors();
  const { width: windowWidth } = useWindowDimensions();
  const [size, setSize] = useState<{ width: number; height: number }>();
  const highlight = getHighlightRect(target, step);
  const direction = resolveDirection(highlight, step.direction);
  const { left, top, arrowOffset } = calculateTooltipPosition(
    highlight,
    direction,
    size?.width,
    size?.height,
  );
  return (
    <View
      pointerEvents="none"
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      style={[
        styles.tooltip,
        {
          // With `left` instead, only the space to the right would be available for the text.
          transform: [{ translateX: left }, { translateY: top }],
          maxWidth: windowWidth - 2 * TOOLTIP_MARGIN,
          paddingHorizontal: step.tooltipPaddingHorizontal ?? 20,
          paddingVertical: step.tooltipPaddingVertical ?? 8,
          backgroundColor: color,
        },
      ]}
    >
      <Text style={styles.text}>{step.text}</Text>
      <View style={getArrowStyle(direction, color, arrowOffset + (step.arrowOffsetX ?? 0))} />
    </View>
  );
}

const styles = StyleSheet.create({
  // Browsers would show a focus ring around the whole screen.
  screen: { flex: 1, outlineStyle: 'solid', outlineWidth: 0 },
  tooltip: {
    position: 'absolute',
    top: 0,
    left: 0,
    borderRadius: GUIDE_STYLES.tooltipBorderRadius,
  },
  text: { ...FontWeights.semibold, fontSize: 14, lineHeight: 24, color: '#fff' },
});
