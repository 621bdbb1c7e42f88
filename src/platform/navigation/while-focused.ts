interface Navigation {
  isFocused(): boolean;
  addListener(name: 'focus' | 'blur' | 'state', listener: () => void): () => void;
}

/**
 * Calls `onFocus` when the screen is focused. `onFocus` returns a cleanup function, which is called
 * on blur. Unlike with `useIsFocused`, navigation doesn't re-render the screen. Returns a function
 * that cleans up and removes the listeners.
 */
export function whileFocused(navigation: Navigation, onFocus: () => () => void): () => void {
  let cleanUp: (() => void) | undefined;
  const setFocused = (isFocused: boolean) => {
    if (isFocused) return void (cleanUp ??= onFocus());
    cleanUp?.();
    cleanUp = undefined;
  };
  const update = () => setFocused(navigation.isFocused());
  // expo-router sends no "blur" to a tab if one action leaves the tab and also covers all tabs.
  const unsubscribers = (['focus', 'blur', 'state'] as const).map((name) =>
    navigation.addListener(name, update),
  );
  update();
  return () => {
    unsubscribers.forEach((unsubscribe) => unsubscribe());
    setFocused(false);
  };
}
