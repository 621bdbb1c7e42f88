import type { RefObject } from 'react';
import type { TextInput } from 'react-native';

/**
 * The props of a field that has the keyboard from its first drawing on. A call to `focus` would
 * reach Android before the field does.
 */
export const useAutoFocus = (_field: RefObject<TextInput | null>) => ({ autoFocus: true });
