import { act, render, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { Text, View } from 'react-native';

import { FlashList } from './flash-list';

jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  const size = () => ({ x: 0, y: 0, width: 400, height: 100 });
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: () => ({ ...size(), height: 900 }),
    measureFirstChildLayout: size,
    measureItemLayout: size,
  };
});

const list = (rows: string[]) => (
  <FlashList data={rows} renderItem={({ item }) => <Text>{item}</Text>} />
);

test('a late layout event of a deleted row doesn’t throw', () => {
  jest.useFakeTimers();
  render(list(['a', 'b', 'c']));
  act(() => jest.advanceTimersByTime(1000));
  const cells = screen.UNSAFE_getAllByType(View as ComponentType).map(({ props }) => props);
  const last = cells.find(({ style, onLayout }) => onLayout && style.top === 200)!;
  const nativeEvent = { layout: { x: 0, y: 200, width: 400, height: 120 } };

  screen.rerender(list(['a', 'b']));
  expect(screen.queryByText('c')).toBeNull();
  expect(() => last.onLayout({ nativeEvent })).not.toThrow();
});
