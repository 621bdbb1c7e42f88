/** Always false, because not every browser reports whether the keyboard is hidden. */
export const isKeyboardHidden = () => false;
