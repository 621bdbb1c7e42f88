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
import { getImageUrl, type ViewerImage } from './viewer-image';

const MIN_SCALE = 1;
const MAX_SCALE = 3;
const DOUBLE_TAP_SCALE = 2;
/** Maximum movement of a tap, in points; otherwise a quick pinch or swipe counts as one. */
const TAP_SLOP = 10;

/**
 * On Android, react-native-gesture-handler measures a tap's movement at the centre of all fingers,
 * which hardly moves during a pinch. So a second finger has to cancel the tap.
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
    // Activate as soon as the second finger is down. The pager takes over the touch when a finger
    // moves sideways, unless a gesture is already active.
    .onTouchesDown(({ numberOfTouches }, gesture) => {
      if (numberOfTouches > 1) gesture.activate();
    })
    .onUpdate((event) => {
      scale.set(savedScale.get() * event.scale);
    })
    .onEnd(() => {
      const targetScale = Math.min(MAX_SCALE, Math.max(MIN_SCALE, scale.get()));
      savedScale.set(targetScale);
      if (targetScale !== scale.get()) scale.set(withTiming(targetScale));
    });
  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .maxDistance(TAP_SLOP)
    .onTouchesDown(failWithTwoFingers)
    .onEnd(() => {
      const targetScale = savedScale.get() > MIN_SCALE ? MIN_SCALE : DOUBLE_TAP_SCALE;
      savedScale.set(targetScale);
      scale.set(withTiming(targetScale));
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
            source={{ uri: getImageUrl(image) }}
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
