import 'react-native-gesture-handler/jestSetup';

import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import {
  Gesture,
  GestureHandlerRootView,
  type PanGesture,
  State,
} from 'react-native-gesture-handler';
import { fireGestureHandler } from 'react-native-gesture-handler/jest-utils';

import { EdgeScrollView } from './edge-scroll-view';

test('on phones, a list only reports drags past an edge that it was at when they started', () => {
  const panSpy = jest.spyOn(Gesture, 'Pan');
  const calls: (string | number)[] = [];
  const drag = {
    onStart: () => void calls.push('start'),
    onMove: (distance: number) => void calls.push(distance),
    onEnd: (_: number, speed: number) => void calls.push(`released at ${speed}`),
  };
  render(
    <GestureHandlerRootView>
      <EdgeScrollView drag={drag} />
    </GestureHandlerRootView>,
  );
  const list = screen.UNSAFE_getByType(ScrollView);
  const scrollTo = (y: number) =>
    fireEvent(list, 'scroll', { nativeEvent: { contentOffset: { x: 0, y } } });
  const pull = (...distances: number[]) => {
    calls.length = 0;
    const moves = distances.map((translationY) => ({ state: State.ACTIVE, translationY }));
    fireGestureHandler<PanGesture>(panSpy.mock.results.at(-1)!.value, [
      { state: State.BEGAN },
      ...moves,
      { state: State.END, velocityY: 900 },
    ]);
    return calls;
  };

  fireEvent(list, 'layout', { nativeEvent: { layout: { height: 500 } } });
  fireEvent(list, 'contentSizeChange', 400, 900);
  expect(pull(10, 40, 60)).toEqual(['start', 40, 60, 'released at 900']);
  expect(pull(-10, -40)).toEqual([]);
  scrollTo(200);
  expect(pull(10, 40, -40)).toEqual([]);
  scrollTo(400);
  expect(pull(-10, -40, 10)).toEqual(['start', -40, 0, 'released at 900']);
});
