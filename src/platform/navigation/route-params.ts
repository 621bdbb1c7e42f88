import { useLocalSearchParams } from 'expo-router';

import { toWellFormed } from '@/platform/text/well-formed';

/** Returns undefined for a parameter that is in the URL twice: expo-router passes an array then. */
export function singleParam(value: unknown): string | undefined {
  return typeof value === 'string' ? toWellFormed(value) : undefined;
}

/** The parameters of the screen's own route. Each is a string or undefined. */
export function useRouteParams<Name extends string>(): Partial<Record<Name, string>> {
  const params = Object.entries(useLocalSearchParams());
  return Object.fromEntries(params.map(([name, value]) => [name, singleParam(value)])) as Partial<
    Record<Name, string>
  >;
}
