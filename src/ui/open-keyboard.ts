import { type RefObject, useEffect } from 'react';
import type { TextInput } from 'react-native';

import { isKeyboardHidden } from '@/platform/text/keyboard';

/**
 * Delay before the field is focused, in milliseconds. Earlier, the screen is still sliding in, and
 * a dialog's window can't open the keyboard yet.
 */
const FOCUS_DELAY_MS = 150;

/** Focuses a field from code, and makes sure that the keyboard opens. */
export function openKeyboard(field: TextInput | null): void {
  // If the user has hidden the keyboard, the field is still focused, and `focus()` does nothing on
  // a focused field.
  if (field?.isFocused() && isKeyboardHidden()) field.blur();
  field?.focus();
}

/** Focuses a field when its screen or dialog opens. */
export function useFocusOnOpen(field: RefObject<TextInput | null>, isOpen = true): void {
  useEffect(() => {
    if (!isOpen) return;
    const timer = setTimeout(() => openKeyboard(field.current), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, [field, isOpen]);
}
