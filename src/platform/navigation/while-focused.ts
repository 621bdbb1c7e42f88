interface Navigation {
  isFocused(): boolean;
  addListener(name: 'focus' | 'blur' | 'state', listener: () => void): () => void;
}

/**
 * Calls `begin` when the screen is focused, and the cleanup that it returns on blur. Unlike with
 * `useIsFocused`, navigation doesn't re-render the screen. Returns a function that stops it.
 */
export function whileFocused(navigation: Navigation, begin: () => () => void): () => void {
  let end: (() => void) | undefined;
  const set = (isFocused: boolean) => {
    if (isFocused) return void (end ??= begin());
    end?.();
    end = undefined;
  };
  const follow = () => set(navigation.isFocused());
  // expo-router sends no "blur" to a tab if one action leaves the tab and also covers all tabs.
  const stops = (['focus', 'blur', 'state'] as const).map((name) =>
    navigation.addListener(name, follow),
  );
  follow();
  return () => {
    stops.forEach((stop) => stop());
    set(false);
  };
}
