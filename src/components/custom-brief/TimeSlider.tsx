import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { arrowKeyStepProps } from '@/platform/text/arrow-keys';
import type { CustomBriefTimeRange } from '@/services/api/types/custom-brief';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { TIME_RANGE_LABEL, TIME_RANGE_ORDER } from './brief-config';
import { intentOf, KNOB, ratioOf, STEPS, nearestStop } from './slider-motion';

const DOT_SIZE = 9;
const SPRING = { damping: 18, stiffness: 220, mass: 0.6 };

interface TimeSliderProps {
  value: CustomBriefTimeRange;
  onChange: (value: CustomBriefTimeRange) => void;
}

export function TimeSlider({ value, onChange }: TimeSliderProps) {
  const colors = useColors();
  const accent = useAccent();
  const selectedStop = Math.max(0, TIME_RANGE_ORDER.indexOf(value));
  const [width, setWidth] = useState(0);
  /** How far the knob can move, in points. */
  const travel = useSharedValue(0);
  /** Position of the knob, from 0 to 1. */
  const position = useSharedValue(selectedStop / STEPS);
  const isDragging = useSharedValue(false);
  const startX = useSharedValue(0);
  const startY = useSharedValue(0);

  const moveKnobToValue = useEffectEvent(() => {
    if (!isDragging.get()) position.set(withSpring(selectedStop / STEPS, SPRING));
  });
  useEffect(() => moveKnobToValue(), [selectedStop]);

  const choose = (index: number) => {
    const chosen = TIME_RANGE_ORDER[index];
    if (chosen && chosen !== value) onChange(chosen);
  };

  const gesture = Gesture.Pan()
    .manualActivation(true)
    .onTouchesDown(({ allTouches: [touch] }) => {
      if (!touch || isDragging.get()) return;
      startX.set(touch.x);
      startY.set(touch.y);
    })
    .onTouchesMove(({ allTouches: [touch] }, manager) => {
      if (!touch) return;
      if (!isDragging.get()) {
        const intent = intentOf(touch.x - startX.get(), touch.y - startY.get());
        if (intent === 'scroll') manager.fail();
        if (intent !== 'drag') return;
        isDragging.set(true);
        manager.activate();
      }
      position.set(ratioOf(touch.x, travel.get()));
    })
    .onTouchesUp(({ changedTouches, allTouches }, manager) => {
      const touch = changedTouches[0] ?? allTouches[0];
      if (touch) {
        const index = nearestStop(touch.x, travel.get());
        position.set(withSpring(index / STEPS, SPRING));
        scheduleOnRN(choose, index);
      }
      if (isDragging.get()) manager.end();
      else manager.fail();
    })
    .onFinalize(() => {
      isDragging.set(false);
    });

  const knobPosition = useAnimatedStyle(() => ({
    transform: [{ translateX: position.get() * travel.get() }],
  }));
  const fillWidth = useAnimatedStyle(() => ({ width: position.get() * travel.get() + KNOB / 2 }));

  return (
    <GestureDetector gesture={gesture} touchAction="pan-y">
      <View
        collapsable={false}
        accessible
        role="slider"
        aria-label="时间"
        aria-valuemin={0}
        aria-valuemax={STEPS}
        aria-valuenow={selectedStop}
        aria-valuetext={TIME_RANGE_LABEL[value]}
        accessibilityActions={ACTIONS}
        onAccessibilityAction={({ nativeEvent: { actionName } }) =>
          choose(selectedStop + (actionName === 'increment' ? 1 : -1))
        }
        {...arrowKeyStepProps((step) => choose(selectedStop + step))}
        onLayout={({ nativeEvent: { layout } }) => {
          setWidth(layout.width);
          travel.set(Math.max(0, layout.width - KNOB));
        }}
        style={styles.slider}
      >
        <View style={styles.track}>
          <View style={[styles.rail, styles.whole, { backgroundColor: colors.color_gray_3 }]} />
          {width > 0 && (
            <>
              <Animated.View
                style={[styles.rail, { backgroundColor: colors.brand_color_5 }, fillWidth]}
              />
              {TIME_RANGE_ORDER.map((range, index) => (
                <View
                  key={range}
                  style={[
                    styles.dot,
                    {
                      left: (index / STEPS) * (width - DOT_SIZE),
                      backgroundColor: colors.color_gray_4,
                    },
                  ]}
                />
              ))}
              <Animated.View
                style={[
                  styles.knob,
                  { borderColor: colors.brand_color_5, backgroundColor: colors.bg_container },
                  knobPosition,
                ]}
              />
            </>
          )}
        </View>
        <View style={styles.labels}>
          {TIME_RANGE_ORDER.map((range, index) => (
            <ThemedText
              key={range}
              tone={range === value ? accent : 'text_third'}
              style={[
                styles.label,
                index === 0 && styles.first,
                index === STEPS && styles.last,
                range === value && styles.chosen,
              ]}
            >
              {TIME_RANGE_LABEL[range]}
            </ThemedText>
          ))}
        </View>
      </View>
    </GestureDetector>
  );
}

const ACTIONS = [{ name: 'increment' }, { name: 'decrement' }];

const styles = StyleSheet.create({
  slider: { gap: 4, userSelect: 'none' },
  track: { height: 32, justifyContent: 'center', pointerEvents: 'none' },
  rail: { position: 'absolute', left: 0, height: 3, borderRadius: 1.5 },
  whole: { right: 0 },
  dot: { position: 'absolute', width: DOT_SIZE, height: DOT_SIZE, borderRadius: DOT_SIZE / 2 },
  knob: {
    position: 'absolute',
    left: 0,
    width: KNOB,
    height: KNOB,
    borderWidth: 3,
    borderRadius: KNOB / 2,
    boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.18)',
  },
  labels: { flexDirection: 'row', pointerEvents: 'none' },
  label: { flex: 1, fontSize: 12, lineHeight: 18, textAlign: 'center' },
  first: { textAlign: 'left' },
  last: { textAlign: 'right' },
  chosen: { fontWeight: '700' },
});
