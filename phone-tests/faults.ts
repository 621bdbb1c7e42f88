const faults = new Set<string>();

/**
 * Records what would crash or break the app on a phone. An error isn't thrown instead, because the
 * app could catch it.
 */
export const recordFault = (text: string): void => void faults.add(text);

/** Returns the faults since the last call. */
export function takeFaults(): string[] {
  const found = [...faults];
  faults.clear();
  return found;
}
