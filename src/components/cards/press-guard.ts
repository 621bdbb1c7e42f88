import { createContext, use, useEffect, useState } from 'react';

/** Touches are ignored for this time after a drag, while the cards still move. In milliseconds. */
const SETTLING = 150;

export interface PressGuard {
  /** While true, presses must be ignored. */
  isActive: boolean;
}

/** The guard of the surrounding card stack. Outside of a stack it is never active. */
export const PressGuardContext = createContext<PressGuard>({ isActive: false });

/** Links inside a card check this guard before they open something. */
export const usePressGuard = () => use(PressGuardContext);

/** Ignores presses on the cards while the user drags through the stack. */
export function useDragGuard() {
  const [guard] = useState(() => new DragGuard());
  useEffect(() => guard.unblock, [guard]);
  return { guard, blockPresses: guard.block, unblockPresses: guard.unblockSoon };
}

class DragGuard implements PressGuard {
  isActive = false;
  private timer?: ReturnType<typeof setTimeout>;

  block = () => {
    clearTimeout(this.timer);
    this.isActive = true;
  };
  unblockSoon = () => {
    clearTimeout(this.timer);
    this.timer = setTimeout(this.unblock, SETTLING);
  };
  unblock = () => {
    clearTimeout(this.timer);
    this.isActive = false;
  };
}
