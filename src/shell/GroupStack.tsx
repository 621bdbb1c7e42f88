import { Stack } from 'expo-router';
import type { ReactNode } from 'react';

import { useTheme } from '@/ui/theme';

export const SCREEN_BACKGROUND = { light: '#f2f2f2', dark: '#171717' } as const;

interface GroupStackProps {
  /**
   * Screens that open once with the same parameters. Until it is covered, the row that opens one
   * can be tapped again.
   */
  once?: readonly string[];
  children?: ReactNode;
}

/** The parameters of the screens that lie beneath another one of their group. */
const covered = new WeakSet<object>();

function noteCovered({ routes }: { routes: readonly { params?: object }[] }) {
  routes.forEach(({ params }, index) => {
    if (!params) return;
    if (index < routes.length - 1) covered.add(params);
    else covered.delete(params);
  });
}

type TellApart = (name: string, params: Record<string, unknown>) => string | undefined;

/**
 * Tells a group's screens apart where `once` doesn't name them. A covered screen is none that a
 * second one could be the same as: the router would pull it up from beneath the others, after which
 * Android loses touches or draws nothing.
 */
export const openOnce =
  (tellApart: TellApart = (name, params) => `${name} ${JSON.stringify(params)}`): TellApart =>
  (name, params) =>
    covered.has(params) ? 'covered' : tellApart(name, params);

/** The stack of a route group: no navigator headers, screens slide in over the plain background. */
export function GroupStack({ once = [], children }: GroupStackProps) {
  const { colorScheme } = useTheme();
  return (
    <Stack
      screenListeners={{ state: ({ data }) => noteCovered(data.state) }}
      screenOptions={{
        headerShown: false,
        animation: 'slide_from_right',
        contentStyle: { backgroundColor: SCREEN_BACKGROUND[colorScheme] },
      }}
    >
      {once.map((name) => (
        <Stack.Screen key={name} name={name} dangerouslySingular={openOnce()} />
      ))}
      {children}
    </Stack>
  );
}

GroupStack.Screen = Stack.Screen;
