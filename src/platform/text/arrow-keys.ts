/** Lets the arrow keys move a control by steps; a phone asks for steps by accessibility actions. */
export function movedByArrows(_move: (step: 1 | -1) => void): object {
  return {};
}

/** Lets the arrow keys turn what lies in a pile; the label tells what the keyboard stands on. */
export function turnedByArrows(_label: string, _turn: (by: 1 | -1) => void): object {
  return {};
}
