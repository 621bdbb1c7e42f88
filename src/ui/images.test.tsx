import { onlineManager } from '@tanstack/react-query';
import { act, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';

import { OSS_DOMAIN } from '@/settings';

import { FallbackImage } from './FallbackImage';
import { ImageStack } from './ImageStack';
import { getOssImageUrl } from './oss-image';
import { ThemeContextProvider } from './theme';

const RESIZE = 'x-oss-process=image/resize,w_48,h_48,m_fill';

test.each([
  [`https://${OSS_DOMAIN}/a.png`, `https://${OSS_DOMAIN}/a.png?${RESIZE}`],
  [`https://${OSS_DOMAIN}/a.png?v=2`, `https://${OSS_DOMAIN}/a.png?v=2&${RESIZE}`],
  [`https://${OSS_DOMAIN}/icon.ICO`, `https://${OSS_DOMAIN}/icon.ICO?${RESIZE}/format,png`],
  ['https://elsewhere.test/a.png', 'https://elsewhere.test/a.png'],
  ['', undefined],
])('getOssImageUrl(%j)', (url, expected) => {
  expect(getOssImageUrl(url, 48, 48)).toBe(expected);
});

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

test('retries an image that failed offline when the network returns', () => {
  render(<FallbackImage uri="https://pictures.test/a.png" />);
  const picture = () => screen.UNSAFE_getByType(Image).props;
  const remote = { uri: 'https://pictures.test/a.png' };
  const network = (isOnline: boolean) => act(() => onlineManager.setOnline(isOnline));
  const fail = () => act(() => picture().onError());

  for (let tunnel = 0; tunnel < 2; tunnel++) {
    network(false);
    fail();
    expect(picture().source).not.toEqual(remote);
    network(true);
    expect(picture().source).toEqual(remote);
  }

  // The request fails only after the network is back.
  network(false);
  network(true);
  fail();
  expect(picture().source).toEqual(remote);
  fail();
  expect(picture().source).not.toEqual(remote);
});
