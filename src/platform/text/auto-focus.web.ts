import { type RefObject, useEffect } from 'react';
import type { TextInput } from 'react-native';

/**
 * Focuses the field in an effect. With `autoFocus`, react-native-web moves the caret back to the
 * start just after mounting, in front of what the user has already typed.
 */
export function useAutoFocus(field: RefObject<TextInput | null>) {
  useEffect(() => field.current?.focus(), [field]);
  return { autoFocus: false };
}
