const faults = new Set<string>();

/** Notes what would end or spoil the app on a phone. Thrown, the app itself might catch it. */
export const fault = (text: string): void => void faults.add(text);

/** What has gone wrong since the last call. */
export function takeFaults(): string[] {
  const found = [...faults];
  faults.clear();
  return found;
}
