import { useLocalSearchParams } from 'expo-router';

import { toWholeText } from '../text/whole-text';

/** An address can name a parameter twice, which makes a list of it: then nobody knows which counts. */
export function oneText(value: unknown): string | undefined {
  return typeof value === 'string' ? toWholeText(value) : undefined;
}

/** The parameters of the screen's own route, each one text or nothing. */
export function useRouteParams<Name extends string>(): Partial<Record<Name, string>> {
  const params = Object.entries(useLocalSearchParams());
  return Object.fromEntries(params.map(([name, value]) => [name, oneText(value)])) as Partial<
    Record<Name, string>
  >;
}
