import { Appearance, useColorScheme } from 'react-native';

export type SystemColorScheme = 'light' | 'dark' | null;

function toSystemScheme(scheme: string | null | undefined): SystemColorScheme {
  return scheme === 'light' || scheme === 'dark' ? scheme : null;
}

/** The forced scheme if there is one, otherwise the device's. */
export function useSystemColorScheme(): SystemColorScheme {
  return toSystemScheme(useColorScheme());
}

export function onSystemColorSchemeChange(
  listener: (scheme: SystemColorScheme) => void,
): () => void {
  const subscription = Appearance.addChangeListener(({ colorScheme }) =>
    listener(toSystemScheme(colorScheme)),
  );
  return () => subscription.remove();
}

/** Sets the whole app's appearance, including native controls. Null follows the device again. */
export function forceColorScheme(scheme: SystemColorScheme): void {
  Appearance.setColorScheme(scheme ?? 'unspecified');
}
