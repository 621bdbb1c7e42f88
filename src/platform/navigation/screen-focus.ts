import type { Ref } from 'react';
import type { View } from 'react-native';

/** Gives the keyboard its place in a screen. A phone's system remembers it by itself. */
export function useScreenFocus(): Ref<View> | undefined {
  return undefined;
}
