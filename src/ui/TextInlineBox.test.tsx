import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text, useWindowDimensions } from 'react-native';

import { TextInlineBox } from './TextInlineBox';

jest.mock('react-native/Libraries/Utilities/useWindowDimensions', () => ({
  __esModule: true,
  default: jest.fn(),
}));

test('without a width, a box is as wide as its content at any font scale', () => {
  jest.mocked(useWindowDimensions).mockReturnValue({ fontScale: 2, width: 1, height: 1, scale: 1 });
  render(
    <TextInlineBox height={18}>
      <Text>标签</Text>
    </TextInlineBox>,
  );
  expect(screen.root).not.toHaveStyle({ height: 9 });

  fireEvent(screen.getByText('标签'), 'layout', { nativeEvent: { layout: { width: 50 } } });
  expect(screen.root).toHaveStyle({ width: 25, height: 9 });

  fireEvent(screen.getByText('标签'), 'layout', { nativeEvent: { layout: { width: 30 } } });
  expect(screen.root).toHaveStyle({ width: 15, height: 9 });
});
