/** Props that let the space key press a control that isn't a button. Only needed in browsers. */
export function spaceKeyProps(_onPress: () => void): object {
  return {};
}
