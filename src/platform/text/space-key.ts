/** Lets the space key press a control that isn't a button; a phone's system does so by itself. */
export function pressedBySpace(_onPress: () => void): object {
  return {};
}
