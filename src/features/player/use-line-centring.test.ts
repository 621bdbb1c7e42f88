import { renderHook } from '@testing-library/react-native';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

import { useLineCentring } from './use-line-centring';

const layoutEvent = (y: number, height: number) =>
  ({ nativeEvent: { layout: { x: 0, y, width: 300, height } } }) as LayoutChangeEvent;

test.each([
  ['a line that has scrolled stays in the middle', 200, [{ y: 170 }, { y: 70 }]],
  ['a line near the top doesn’t interrupt the user’s scrolling', 20, [{ y: 0 }]],
])('when the cover above the text collapses, %s', (_, lineY, offsets) => {
  const { scroller, onScrollerLayout, onLineLayout, centre } =
    renderHook(useLineCentring).result.current;
  const scrollTo = jest.fn();
  scroller({ scrollTo } as unknown as ScrollView);
  onScrollerLayout(layoutEvent(0, 100));
  onLineLayout(1, layoutEvent(lineY, 40));
  centre(1);
  onScrollerLayout(layoutEvent(0, 300));
  expect(scrollTo.mock.calls).toEqual(offsets.map((offset) => [expect.objectContaining(offset)]));
});
