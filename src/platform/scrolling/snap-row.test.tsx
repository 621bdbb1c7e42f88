import { fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { ScrollView, Text } from 'react-native';

import { SnapRow, type SnapRowHandle } from './snap-row';

test('an animated scroll that ends just before its stop jumps there', () => {
  const row = createRef<SnapRowHandle>();
  render(
    <SnapRow ref={row} interval={300}>
      <Text>一</Text>
      <Text>二</Text>
    </SnapRow>,
  );
  const scroller = screen.UNSAFE_getByType(ScrollView);
  const scrollTo = jest.spyOn(scroller.instance, 'scrollTo');
  const endMomentumAt = (x: number) =>
    fireEvent(scroller, 'momentumScrollEnd', { nativeEvent: { contentOffset: { x, y: 0 } } });

  row.current?.scrollToStop(1);
  endMomentumAt(224);
  expect(scrollTo).toHaveBeenLastCalledWith({ x: 300, animated: false });
  endMomentumAt(299.6);
  endMomentumAt(224);
  expect(scrollTo).toHaveBeenCalledTimes(2);
});
