import { useEffect } from 'react';
import { Keyboard } from 'react-native';

/** Takes the focus from a field when the reader puts the keyboard away. */
export function useKeyboardRelease(): void {
  useEffect(() => {
    const { remove } = Keyboard.addListener('keyboardDidHide', () => Keyboard.dismiss());
    return remove;
  }, []);
}
