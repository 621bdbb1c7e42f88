/** Lets the arrow keys move a control by steps; a phone asks for steps by accessibility actions. */
export function movedByArrows(_move: (step: 1 | -1) => void): object {
  return {};
}
