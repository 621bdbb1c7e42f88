/** A browser can't tell, and opens the keyboard by itself. */
export const isKeyboardAway = () => false;
