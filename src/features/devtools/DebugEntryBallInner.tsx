import { usePathname, useRouter } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, withSpring, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { DragArea } from '@/platform/scrolling/drag-area';
import { useFloatingDrag } from '@/platform/scrolling/floating-drag';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';

import { BALL_SIZE, clampYRatio, resolveSide, sideToX, yRatioToY } from './ball-geometry';
import { useDebugEntryStore } from './debug-entry-store';

const PANEL_PATH = '/debug-panel';
const SNAP_SPRING = { damping: 18, stiffness: 180 };
const MOVE_ANIMATION = { duration: 160 };

/** Draggable button that snaps to the left or right edge and opens the debug panel. */
export function DebugEntryBallInner() {
  const colors = useColors();
  const router = useRouter();
  const pathname = usePathname();
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const { position, savePosition } = useDebugEntryStore();
  const { side, yRatio } = position;
  const corner = { x: sideToX(side, width), y: yRatioToY(yRatio, top, bottom, height) };
  const { x, y, isDragging, drag } = useFloatingDrag(corner, drop);

  useEffect(() => {
    x.set(withTiming(sideToX(side, width), MOVE_ANIMATION));
    y.set(withTiming(yRatioToY(yRatio, top, bottom, height), MOVE_ANIMATION));
  }, [x, y, side, yRatio, width, height, top, bottom]);

  const open = () => {
    if (pathname !== PANEL_PATH) router.push(PANEL_PATH);
  };

  function drop(droppedX: number, droppedY: number) {
    const dropped = {
      side: resolveSide(droppedX, width),
      yRatio: clampYRatio(droppedY, top, bottom, height),
    };
    x.set(withSpring(sideToX(dropped.side, width), SNAP_SPRING));
    y.set(withSpring(yRatioToY(dropped.yRatio, top, bottom, height), SNAP_SPRING));
    savePosition(dropped);
  }
  const tap = Gesture.Tap().onEnd(() => scheduleOnRN(open));
  const animatedStyle = useAnimatedStyle(() => ({
    opacity: isDragging.get() ? 1 : 0.5,
    transform: [{ translateX: x.get() }, { translateY: y.get() }],
  }));

  return (
    <Animated.View style={[styles.place, animatedStyle]}>
      <DragArea>
        <GestureDetector gesture={Gesture.Race(drag, tap)} touchAction="none">
          <Animated.View
            accessible
            accessibilityRole="button"
            accessibilityLabel="开发者工具"
            collapsable={false}
            style={[styles.ball, { backgroundColor: colors.brand_color_6 }]}
          >
            <IconSymbol name="gearshape.fill" size={28} color={colors.text_white} />
          </Animated.View>
        </GestureDetector>
      </DragArea>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', top: 0, left: 0, zIndex: 9998 },
  ball: {
    alignItems: 'center',
    justifyContent: 'center',
    width: BALL_SIZE,
    height: BALL_SIZE,
    borderRadius: BALL_SIZE / 2,
  },
});
