import { type RefObject, useEffect } from 'react';
import type { TextInput } from 'react-native';

import { isKeyboardAway } from '@/platform/text/keyboard';

/** Until then a screen slides in, and a dialog's window can't take the keyboard; in milliseconds. */
const OPENING = 150;

/** Focuses a field that the reader doesn't tap itself, so that the keyboard is up in any case. */
export function openKeyboard(field: TextInput | null): void {
  // Whoever puts the keyboard away leaves the field focused, and a focused one ignores `focus`.
  if (field?.isFocused() && isKeyboardAway()) field.blur();
  field?.focus();
}

/** Opens the keyboard for the field of a screen or dialog that has just opened. */
export function useKeyboardAtOpening(field: RefObject<TextInput | null>, isOpen = true): void {
  useEffect(() => {
    if (!isOpen) return;
    const timer = setTimeout(() => openKeyboard(field.current), OPENING);
    return () => clearTimeout(timer);
  }, [field, isOpen]);
}
