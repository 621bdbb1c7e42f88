interface Navigation {
  isFocused(): boolean;
  addListener(name: 'focus' | 'blur' | 'state', listener: () => void): () => void;
}

/**
 * For an effect that holds while its screen is the one on show: it begins and ends with that, until
 * the returned function is called. `useIsFocused` would draw the screen anew at each step.
 */
export function whileFocused(navigation: Navigation, begin: () => () => void): () => void {
  let end: (() => void) | undefined;
  const set = (isFocused: boolean) => {
    if (isFocused) return void (end ??= begin());
    end?.();
    end = undefined;
  };
  const follow = () => set(navigation.isFocused());
  // A tab that is left in the same step as the tabs are covered hears no "blur".
  const stops = (['focus', 'blur', 'state'] as const).map((name) =>
    navigation.addListener(name, follow),
  );
  follow();
  return () => {
    stops.forEach((stop) => stop());
    set(false);
  };
}
