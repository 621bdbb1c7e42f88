import { type RefObject, useEffect } from 'react';
import type { TextInput } from 'react-native';

/**
 * Not by `autoFocus`: a browser's field puts the caret back to the start once it has settled, and
 * what was typed before then would end up last.
 */
export function useAutoFocus(field: RefObject<TextInput | null>) {
  useEffect(() => field.current?.focus(), [field]);
  return { autoFocus: false };
}
