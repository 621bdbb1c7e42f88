import { createContext, use, useEffect, useState } from 'react';

/** Touches are ignored for this time after a drag, while the cards still move. In milliseconds. */
const SETTLING = 150;

export interface PressGuard {
  /** While true, presses must be ignored. */
  isRaised: boolean;
}

/** Guard of the card stack that contains a card. */
export const PressGuardContext = createContext<PressGuard>({ isRaised: false });

/** Links inside a card check this guard before they open something. */
export const usePressGuard = () => use(PressGuardContext);

/** Ignores presses on the cards while the user drags through the stack. */
export function useRaisedGuard() {
  const [guard] = useState(() => new DragGuard());
  useEffect(() => guard.lower, [guard]);
  return { guard, raise: guard.raise, release: guard.lowerSoon };
}

class DragGuard implements PressGuard {
  isRaised = false;
  private timer?: ReturnType<typeof setTimeout>;

  raise = () => {
    clearTimeout(this.timer);
    this.isRaised = true;
  };
  lowerSoon = () => {
    clearTimeout(this.timer);
    this.timer = setTimeout(this.lower, SETTLING);
  };
  lower = () => {
    clearTimeout(this.timer);
    this.isRaised = false;
  };
}
