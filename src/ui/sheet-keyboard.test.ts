import { useAnimatedKeyboard } from '@gorhom/bottom-sheet/src/hooks/useAnimatedKeyboard';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { DeviceEventEmitter, Dimensions } from 'react-native';

const turnTo = (width: number, height: number) => {
  const size = { width, height, scale: 1, fontScale: 1 };
  Dimensions.set({ window: size, screen: size });
};

test('an open sheet knows the height of the keyboard after the screen has been turned', async () => {
  turnTo(800, 1280);
  const { result } = renderHook(() => useAnimatedKeyboard());
  const { state } = result.current;
  act(() => state.set((current) => ({ ...current, target: 1 as never })));
  turnTo(1280, 800);
  const endCoordinates = { screenX: 0, screenY: 500, width: 1280, height: 276 };
  act(() => {
    DeviceEventEmitter.emit('keyboardDidShow', { duration: 0, easing: 'keyboard', endCoordinates });
  });
  // With the navigation bar below the keyboard.
  await waitFor(() => expect(state.get().height).toBe(300));
});
