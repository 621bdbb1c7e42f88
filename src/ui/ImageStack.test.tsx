import { render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';

import { ImageStack } from './ImageStack';
import { ThemeContextProvider } from './theme';

test.each([
  { props: { images: ['a', 'a', 'a'], showLimit: 2 }, shown: 1, label: true },
  { props: { images: ['a', 'b', 'c', 'd', 'e'], showLimit: 3 }, shown: 3, label: true },
  { props: { images: ['a', 'b', 'c', 'd'], showLimit: 3, isMul: false }, shown: 1, label: true },
  { props: { images: ['a', '', 'b'] }, shown: 2, label: false },
  { props: { images: [''] }, shown: 0, label: false },
  { props: { images: null }, shown: 0, label: false },
])('a stack of $props', ({ props, shown, label }) => {
  render(<ImageStack {...props} exceededLabel="等" />, { wrapper: ThemeContextProvider });
  expect(screen.UNSAFE_queryAllByType(Image)).toHaveLength(shown);
  expect(!!screen.queryByText('等')).toBe(label);
});
