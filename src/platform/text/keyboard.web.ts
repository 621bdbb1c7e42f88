/** Browsers don't report whether the keyboard is hidden, and open it themselves. */
export const isKeyboardHidden = () => false;
