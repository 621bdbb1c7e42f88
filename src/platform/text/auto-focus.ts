import type { RefObject } from 'react';
import type { TextInput } from 'react-native';

/**
 * Props that focus a text field on mount. On Android, a call of `focus()` in an effect would run
 * before the native field is mounted.
 */
export const useAutoFocus = (_field: RefObject<TextInput | null>) => ({ autoFocus: true });
