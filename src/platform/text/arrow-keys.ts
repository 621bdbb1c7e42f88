/**
 * In browsers, arrow keys change the control by steps. Phones use accessibility actions instead.
 */
export function arrowKeyStepProps(_move: (step: 1 | -1) => void): object {
  return {};
}

/**
 * In browsers, arrow keys move through a stack of cards. Screen readers announce
 * the stack as `label`.
 */
export function arrowKeyStackProps(_label: string, _move: (step: 1 | -1) => void): object {
  return {};
}
