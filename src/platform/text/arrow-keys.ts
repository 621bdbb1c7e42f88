/**
 * Props that let the arrow keys change a control by steps. Only needed in browsers: on phones, the
 * control has accessibility actions.
 */
export function arrowKeyStepProps(_move: (step: 1 | -1) => void): object {
  return {};
}

/**
 * Props that let the arrow keys move through a stack of cards. Only needed in browsers, where
 * screen readers announce the stack as `label`.
 */
export function arrowKeyStackProps(_label: string, _move: (step: 1 | -1) => void): object {
  return {};
}
