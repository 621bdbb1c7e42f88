const CONTROL_STEPS: Record<string, 1 | -1> = {
  ArrowRight: 1,
  ArrowUp: 1,
  ArrowLeft: -1,
  ArrowDown: -1,
};

export function arrowKeyStepProps(move: (step: 1 | -1) => void): object {
  return {
    tabIndex: 0,
    onKeyDown: (event: KeyboardEvent) => {
      const step = CONTROL_STEPS[event.key];
      if (!step) return;
      event.preventDefault();
      move(step);
    },
  };
}

const STACK_STEPS: Record<string, 1 | -1> = {
  ArrowRight: 1,
  ArrowDown: 1,
  ArrowLeft: -1,
  ArrowUp: -1,
};

export function arrowKeyStackProps(label: string, move: (step: 1 | -1) => void): object {
  return {
    role: 'group',
    'aria-label': label,
    tabIndex: 0,
    onKeyDown: (event: KeyboardEvent) => {
      const step = STACK_STEPS[event.key];
      const stack = event.currentTarget as HTMLElement;
      // React events also bubble up from portals, such as a sheet opened by a card.
      if (!step || !stack.contains(event.target as Node)) return;
      event.preventDefault();
      // The focused card is about to disappear.
      stack.focus({ preventScroll: true });
      move(step);
    },
  };
}
