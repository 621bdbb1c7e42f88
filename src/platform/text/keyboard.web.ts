/** Browsers don't report this, and open the keyboard themselves. */
export const isKeyboardHidden = () => false;
