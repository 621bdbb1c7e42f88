import { onlineManager } from '@tanstack/react-query';
import { act, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';

import { FallbackImage } from './FallbackImage';

test('retries an image that failed offline when the network returns', () => {
  render(<FallbackImage uri="https://pictures.test/a.png" />);
  const picture = () => screen.UNSAFE_getByType(Image).props;
  const remote = { uri: 'https://pictures.test/a.png' };
  const network = (isOnline: boolean) => act(() => onlineManager.setOnline(isOnline));
  const fail = () => act(() => void picture().onError());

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
