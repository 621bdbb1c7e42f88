import type { Ref } from 'react';
import type { View } from 'react-native';

/** Restores the keyboard focus when the user returns to a screen. Only needed in browsers. */
export function useScreenFocus(): Ref<View> | undefined {
  return undefined;
}
