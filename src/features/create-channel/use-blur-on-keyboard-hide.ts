import { useEffect } from 'react';
import { Keyboard } from 'react-native';

/** Blurs the focused input when the user closes the keyboard. Android would keep it focused. */
export function useBlurOnKeyboardHide(): void {
  useEffect(() => {
    const { remove } = Keyboard.addListener('keyboardDidHide', () => Keyboard.dismiss());
    return remove;
  }, []);
}
