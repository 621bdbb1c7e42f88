const faults = new Set<string>();

/**
 * Records what would crash or break the app on a phone. The app could catch a thrown error itself.
 */
export const fault = (text: string): void => void faults.add(text);

/** Returns the faults since the last call. */
export function takeFaults(): string[] {
  const found = [...faults];
  faults.clear();
  return found;
}
