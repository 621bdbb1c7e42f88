/*
 * Draws the progress bar with its thumb and time labels, and turns touches, arrow keys and screen
 * reader actions into callbacks. It keeps no state of its own, so during a drag the parent must
 * pass the dragged time back as `time` for the thumb to follow the finger. Touches report a
 * distance in points, which the parent converts with the width from `onLayout`. Steps report only
 * a direction, and the parent decides how far to go.
 */
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';

import { arrowKeyStepProps } from '@/platform/text/arrow-keys';
import { ThemedText } from '@/ui/ThemedText';

import { formatClock } from './clock';

/**
 * Padding above and below the 4-point bar, which makes the touch area 14 + 4 + 14 = 32 points
 * high.
 */
const TOUCH_MARGIN = 14;
const THUMB_SIZE = 12;

/** `x` is the distance between the finger and the bar's left end, in points. */
export interface SeekCallbacks {
  /**
   * Comes at touch down, before the touch has proved to be a drag.
   */
  onSeekStart: (x: number) => void;
  onSeekMove: (x: number) => void;
  /**
   * Also called for a tap, directly after `onSeekStart` and with the same `x`.
   */
  onSeekEnd: (x: number) => void;
  /** The touch didn't become a drag, or the drag was interrupted. */
  onSeekCancel: () => void;
}

interface SeekBarProps extends SeekCallbacks {
  /** In seconds, like `total`. */
  time: number;
  total: number;
  disabled: boolean;
  /** Called for arrow keys and for the actions of a screen reader. */
  onStep: (step: 1 | -1) => void;
  onLayout: (event: LayoutChangeEvent) => void;
}

export function SeekBar({
  time,
  total,
  disabled,
  onStep,
  onLayout,
  onSeekStart,
  onSeekMove,
  onSeekEnd,
  onSeekCancel,
}: SeekBarProps) {
  // `runOnJS` is needed because the callbacks are ordinary functions that set React state, not
  // worklets. `onFinalize` also runs for a touch that never became a drag, so the start sent by
  // `onBegin` can be taken back with a cancel.
  const drag = Gesture.Pan()
    .runOnJS(true)
    .enabled(!disabled)
    .onBegin(({ x }) => onSeekStart(x))
    .onUpdate(({ x }) => onSeekMove(x))
    .onFinalize(({ x }, isSuccess) => (isSuccess ? onSeekEnd(x) : onSeekCancel()));
  // A short touch without movement doesn't activate the pan, so the tap sends a start and an end
  // of its own. In the race below, the first gesture to activate cancels the other.
  const tap = Gesture.Tap()
    .runOnJS(true)
    .enabled(!disabled)
    .onStart(({ x }) => {
      onSeekStart(x);
      onSeekEnd(x);
    });

  // `enabled` stops only the gestures. Arrow keys and accessibility actions don't pass through
  // them and need this check.
  const handleStep = (step: 1 | -1) => disabled || onStep(step);

  // A time of 30 out of 120 gives 0.25, so '25%'. The clamp keeps the thumb on the bar if the time
  // runs past the total, and the check on `total` avoids a division by zero.
  const progress = total > 0 ? Math.min(1, Math.max(0, time / total)) : 0;
  // `as const` keeps the type a percentage template, which `width` and `left` accept, where a
  // plain string would not type-check.
  const progressPercent = `${progress * 100}%` as const;
  return (
    <View style={styles.area}>
      <GestureDetector gesture={Gesture.Race(drag, tap)} touchAction="none">
        <View
          accessible
          role="slider"
          aria-label="播放进度"
          aria-disabled={disabled}
          aria-valuemin={0}
          aria-valuemax={Math.floor(total)}
          aria-valuenow={time}
          aria-valuetext={formatClock(time)}
          accessibilityActions={ACTIONS}
          onAccessibilityAction={({ nativeEvent: { actionName } }) =>
            handleStep(actionName === 'increment' ? 1 : -1)
          }
          {...arrowKeyStepProps(handleStep)}
          collapsable={false}
          onLayout={onLayout}
          style={[styles.touchArea, disabled && styles.disabled]}
        >
          <View style={styles.bar}>
            <View style={[styles.done, { width: progressPercent }]} />
          </View>
          <View style={[styles.thumb, { left: progressPercent }]} />
        </View>
      </GestureDetector>
      <View style={styles.labels}>
        <ThemedText style={styles.label}>{formatClock(time)}</ThemedText>
        <ThemedText style={styles.label}>{formatClock(total)}</ThemedText>
      </View>
    </View>
  );
}

/**
 * The handler takes any name other than 'increment' as a step back, so a further action here would
 * need its own case.
 */
const ACTIONS = [{ name: 'increment' }, { name: 'decrement' }];

/**
 * The thumb's negative margin centres it on the end of the filled part: at 50% of a 300-point bar,
 * its left edge is at 150 - 6 = 144. `tabular-nums` gives all digits the same width, so the labels
 * don't jitter as the time runs.
 */
const styles = StyleSheet.create({
  area: { flex: 1 },
  // No horizontal padding: `onLayout` measures the touch area, which must be as wide as the bar.
  touchArea: { justifyContent: 'center', paddingVertical: TOUCH_MARGIN, cursor: 'pointer' },
  disabled: { opacity: 0.5, cursor: 'auto' },
  bar: {
    height: 4,
    borderRadius: 2,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.3)',
  },
  done: { height: 4, backgroundColor: 'white' },
  thumb: {
    position: 'absolute',
    width: THUMB_SIZE,
    height: THUMB_SIZE,
    marginLeft: -THUMB_SIZE / 2,
    borderRadius: THUMB_SIZE / 2,
    backgroundColor: 'white',
  },
  labels: { flexDirection: 'row', justifyContent: 'space-between', marginTop: -6 },
  label: {
    color: 'rgba(255, 255, 255, 0.85)',
    fontSize: 12,
    lineHeight: 18,
    fontVariant: ['tabular-nums'],
  },
});
