import { Keyboard } from 'react-native';

/** Whether the reader has put the keyboard away, or it never came. */
export const isKeyboardAway = () => !Keyboard.isVisible();
