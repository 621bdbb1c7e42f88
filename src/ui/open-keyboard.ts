import { Keyboard, type TextInput } from 'react-native';

/** Focuses a field that the reader doesn't tap itself, so that the keyboard is up in any case. */
export function openKeyboard(field: TextInput | null): void {
  // Whoever puts the keyboard away leaves the field focused, and a focused one ignores `focus`.
  if (field?.isFocused() && !Keyboard.isVisible()) field.blur();
  field?.focus();
}
