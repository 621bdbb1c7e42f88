import { Image } from 'expo-image';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  Gesture,
  GestureDetector,
  type GestureStateManager,
  type GestureTouchEvent,
} from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { useImageViewer } from './ImageViewerProvider';
import { getImageAddress, type ViewerImage } from './viewer-image';

const MIN_SCALE = 1;
const MAX_SCALE = 3;
const DOUBLE_TAP_SCALE = 2;
/** Else a quick pinch or swipe counts as a tap. */
const TAP_SLOP = 10;

/**
 * A phone measures a tap at the middle of all fingers, which a pinch hardly moves: with a second
 * finger it is no tap any more.
 */
function failWithTwoFingers({ numberOfTouches }: GestureTouchEvent, tap: GestureStateManager) {
  'worklet';
  if (numberOfTouches > 1) tap.fail();
}

export function ImageItemView({ image, testID }: { image: ViewerImage; testID: string }) {
  const { onClose } = useImageViewer();
  const { width, height } = useWindowDimensions();
  const scale = useSharedValue(1);
  const savedScale = useSharedValue(1);

  const pinch = Gesture.Pinch()
    // Before the fingers move apart: the pager takes the touch over as soon as one of them moves
    // sideways, and holds back only from a gesture that is already going on.
    .onTouchesDown(({ numberOfTouches }, gesture) => {
      if (numberOfTouches > 1) gesture.activate();
    })
    .onUpdate((event) => {
      scale.set(savedScale.get() * event.scale);
    })
    .onEnd(() => {
      const rest = Math.min(MAX_SCALE, Math.max(MIN_SCALE, scale.get()));
      savedScale.set(rest);
      if (rest !== scale.get()) scale.set(withTiming(rest));
    });
  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .maxDistance(TAP_SLOP)
    .onTouchesDown(failWithTwoFingers)
    .onEnd(() => {
      const rest = savedScale.get() > MIN_SCALE ? MIN_SCALE : DOUBLE_TAP_SCALE;
      savedScale.set(rest);
      scale.set(withTiming(rest));
    });
  const singleTap = Gesture.Tap()
    .maxDistance(TAP_SLOP)
    .onTouchesDown(failWithTwoFingers)
    .onEnd(() => {
      scheduleOnRN(onClose);
    });
  const gesture = Gesture.Simultaneous(pinch, Gesture.Exclusive(doubleTap, singleTap));

  const zoomStyle = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  return (
    <GestureDetector gesture={gesture} touchAction="pan-x">
      <View testID={testID} style={[styles.page, { width, height }]}>
        <Animated.View style={[{ width, height: height * 0.8 }, zoomStyle]}>
          <Image
            source={{ uri: getImageAddress(image) }}
            contentFit="contain"
            accessibilityLabel={image.caption ?? undefined}
            style={styles.picture}
          />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  picture: { flex: 1 },
});
