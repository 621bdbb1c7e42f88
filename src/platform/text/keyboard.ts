import { Keyboard } from 'react-native';

/** Whether the on-screen keyboard is hidden. A field can still be focused then. */
export const isKeyboardHidden = () => !Keyboard.isVisible();
