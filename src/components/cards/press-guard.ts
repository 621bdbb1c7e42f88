import { createContext, use, useEffect, useState } from 'react';

/** After a drag a finger may still come down on a card that is on its way, in milliseconds. */
const SETTLING = 150;

export interface PressGuard {
  /** Presses are no presses while this is true. */
  isRaised: boolean;
}

/** Of the stack that a card lies in. */
export const PressGuardContext = createContext<PressGuard>({ isRaised: false });

/** Whoever opens something from a card asks it first. */
export const usePressGuard = () => use(PressGuardContext);

/** The guard that a stack holds up while the reader drags through it. */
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
